#include "tools/content/resources.h"

#include <glib.h>

#include "engine/data/json.h"

namespace content {

using engine::Json;

namespace {

const Path Downloads = "cdn/resources/android";

std::string Md5(const std::string& bytes) {
    char* text = g_compute_checksum_for_data(G_CHECKSUM_MD5, reinterpret_cast<const guchar*>(bytes.data()), bytes.size());
    std::string copy = text;
    g_free(text);
    return copy;
}

} // namespace

Place Place::Of(std::string path, std::string name) {
    if (path.starts_with("costumes")) path = "costumes";
    if ((path.starts_with("cards") && path.ends_with("normal")) || (path.starts_with("photo_albums") && path.ends_with("origins")) ||
        path.starts_with("mobile_event")) { // big ones: a package each
        name = Lower(name);
        path += "/" + name;
    }
    size_t first = path.find('/'), second = path.find('/', first + 1);
    std::string top = Lower(path.substr(0, first));
    if (top == "fx_kesh") path = "fx" + path.substr(first), second -= 5;
    if (top == "ui" || top == "fx" || top == "fx_kesh") path = Lower(path.substr(0, second));
    return {path, name};
}

Resources::Resources(Workshop& workshop) : workshop(workshop) {}

void Resources::Make(const Tables& tables) {
    CopyLayouts();
    if (const TextTable* table = tables.Find("ResourceData")) {
        int id = table->Need("ID"), path = table->Need("str_Resource_Path"), name = table->Need("str_Resource_Name"),
            ending = table->Need("str_Resource_Extension"), sprite = table->Need("str_Sprite_Name"), from = table->Need("From");
        for (const TextTable::Row& row : table->rows)
            workshop.Try([&] {
                std::string file = row.cells[path] + "/" + row.cells[name], end = row.cells[ending];
                if (row.cells[sprite] != "0" && !row.cells[sprite].empty())
                    file += "/" + row.cells[sprite]; // a sheet is a folder of pictures
                placed.insert(file + "." + end);
                if (row.cells[from] == "2") {
                    Place place = Place::Of(row.cells[path], row.cells[name]);
                    Make(file, end, "packages/" + place.package + "/" + place.asset + "." + end);
                    tags[place.package].insert("resources/id/" + row.cells[id]);
                } else if (row.cells[from] == "4") {
                    Make(file, end, Downloads / (file + "." + end));
                    tags[file + "." + end].insert("resources/id/" + row.cells[id]);
                } else if (row.cells[from] == "1") Make(file, end, "builtin/" + file + "." + end);
                else throw Mistake{table->file, row.line, "expected From to be 1, 2 or 4, found " + row.cells[from]};
            });
    }
    MakeOwn();
    workshop.Work();
    WriteList();
}

void Resources::Make(const std::string& name, const std::string& ending, const Path& made) {
    if (!making.insert(made).second) return; // several ids may show the same
    if (ending == "png") workshop.Later([=, this] { pictures.Has(name) ? pictures.Make(name, made) : pictures.Stand(name, made); });
    else if (ending == "ogg") workshop.Later([=, this] { sounds.Has(name) ? sounds.Make(name, made) : sounds.Stand(name, made); });
    else if (ending == "mp4") workshop.Later([=, this] { films.Has(name) ? films.Make(name, made) : films.Stand(name, made); });
    else throw Mistake{name + "." + ending, 1, "expected a png, an ogg or an mp4"};
}

void Resources::MakeOwn() {
    auto make = [&](const std::string& name, const char* ending) {
        if (placed.count(name + "." + ending)) return;
        Make(name, ending, "builtin/" + name + "." + ending);
    };
    for (const Path& name : pictures.Names()) make(name, "png");
    for (const std::string& name : sounds.Names()) make(name, "ogg");
    for (const std::string& name : films.Names()) make(name, "mp4");
}

void Resources::CopyLayouts() {
    for (const Path& file : workshop.Files("", ".xml"))
        workshop.Write("builtin" / file.lexically_relative(workshop.Source), ReadFile(file));
}

void Resources::WriteList() {
    Json list = Json::List();
    for (const auto& [file, names] : tags) {
        std::string bytes = ReadFile(workshop.Out / Downloads / file);
        Json tagged = Json::List();
        for (const std::string& name : names) tagged.Add(name);
        list.Add(Json::Object(
            {{"Hash", Md5(bytes)}, {"Filename", file}, {"Size", long(bytes.size())}, {"IsAssetBundle", false}, {"Tags", tagged}}));
    }
    workshop.Write(Downloads / "resources_list.json", list.Print());
}

} // namespace content
