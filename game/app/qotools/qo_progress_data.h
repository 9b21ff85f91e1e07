// How far a task of many steps has come, and whether that is worth another report. The program does not use it.
#pragma once
#include "engine/text/format.h"

namespace game::QoTools {

class QoProgressData {
  public:
    QoProgressData(int progCur, int progTotal) { InitValue(progCur, progTotal); }

    void InitValue(int progCur, int progTotal) {
        _progTotal = progTotal;
        _progCur = _progOld = progCur;
        _percentOld = Percent();
    }

    void Advance(int adv) { _progCur += adv; }

    bool IsPercentAdvanced(float advancedPercent) { return Report(Percent(), _percentOld, advancedPercent); }

    bool IsProgressAdvanced(int advancedProg) { return Report(_progCur, _progOld, advancedProg); }

    bool IsProgressDone() const { return _progCur >= _progTotal; }

    bool IsProgressZero() const { return _progCur == 0; }

    std::string GetPercentString() const { return engine::Format("{0:F2} %", Percent()); }

    std::string GetProgressString() const { return engine::Format("{0,5} / {1,5}", _progCur, _progTotal); }

    std::string GetProgressString2() const { return GetProgressString() + " ( " + GetPercentString() + " )"; }

  private:
    float Percent() const { return _progTotal ? float(_progCur) / float(_progTotal) * 100 : 100; }

    // Returns whether there has been at least this much progress since the last report, and then makes this the last report.
    template <class T> static bool Report(T now, T& old, T least) {
        if (now - old < least) return false;
        old = now;
        return true;
    }

    int _progTotal, _progCur, _progOld;
    float _percentOld;
};

} // namespace game::QoTools
