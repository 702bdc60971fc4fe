// Looks at an open panel as a fussy reviewer would: at its texts, its pictures and its buttons.
#pragma once

#include "Common.h"
#include "Report.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

#include <vector>

class Inspection {
public:
    Inspection(Object& panel, const Report& report);

    void Run() const;

    /// Those that a finger can reach.
    std::vector<Ref<engine::Button>> buttons() const;

    /// Reads the templates for the words that they spell out. Once, before the first branch, so that none repeats it.
    static void Prepare();

private:
    /// A label or a button, with what it covers of the canvas, and what the clips around it leave of that.
    template <class T>
    struct Seen {
        Ref<T> what;
        engine::Rect rect, shown;
    };

    template <class T>
    void Note(std::vector<Seen<T>>& list, Ref<T> what, engine::Rect localRect);
    template <class T>
    void CheckOverlaps(const std::vector<Seen<T>>& list, const std::string& verb) const;
    void CheckObjects() const;
    void CheckText(const Seen<engine::Label>& label) const;
    void CheckButton(const Seen<engine::Button>& button) const;
    bool IsCovered(const Seen<engine::Button>& button) const;

    std::string NameOf(const Object& object) const;
    void Complain(const Object& object, const std::string& what) const { report_.Add(NameOf(object) + " " + what); }

    Object& panel_;
    Object& root_;
    const Report& report_;
    std::vector<Seen<engine::Label>> labels_;
    std::vector<Seen<engine::Button>> buttons_;
    std::vector<Ref<const engine::Widget>> others_;
};
