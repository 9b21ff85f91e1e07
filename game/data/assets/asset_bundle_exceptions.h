// The failures of the content-package service.
#pragma once
#include <stdexcept>
#include <string>

namespace game {

class AssetBundleServiceException : public std::runtime_error {
  public:
    using runtime_error::runtime_error;
};

// The package file is missing or damaged.
class NotFoundAssetBundleException : public AssetBundleServiceException {
  public:
    NotFoundAssetBundleException(const std::string& folder, const std::string& assetBundleName)
        : AssetBundleServiceException(folder + "/" + assetBundleName + " Not found!!") {}
};

// The package does not hold the asset or scene.
class NotFoundAssetInAssetBundleException : public AssetBundleServiceException {
  public:
    NotFoundAssetInAssetBundleException(const std::string& assetName, const std::string& assetBundleName)
        : AssetBundleServiceException("Not found [" + assetName + "] in [" + assetBundleName + "].") {}
};

} // namespace game
