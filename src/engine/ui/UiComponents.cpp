/*
 * Hands the interface's concrete component classes to RegisterComponents, grouped into drawing,
 * input, scrolling with layout, and tweening. The bases UiRect, Tweener and TweenerOf are abstract
 * and stay out. A new component needs its header included here and a place in one of the lists.
 */
#include "engine/ui/UiComponents.h"

#include "engine/ui/CenterOnChild.h"
#include "engine/ui/Grid.h"
#include "engine/ui/HotKey.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Table.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Tweeners.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/WrapContent.h"

namespace engine {

void RegisterUiComponents() {
    RegisterComponents<UiRoot, DrawPanel, Widget, Label, Sprite, Picture>();
    RegisterComponents<TouchArea, HotKey, Button, Toggle, ProgressBar, Slider, TextInput>();
    RegisterComponents<ScrollView, ScrollBar, WrapContent, CenterOnChild, Grid, Table>();
    RegisterComponents<TweenPosition, TweenScale, TweenRotation, TweenAlpha, TweenColor>();
}

}  // namespace engine
