/*
 * Places a LanguageList in a scroll view, as a side menu that declares itself short, and adds no
 * state or logic of its own.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

[Screen("language")]
[MenuDoor("Language", "globe", "English, Deutsch, Español, 日本語", Order = 120)]
public sealed class LanguageMenu : SideMenu
{
    protected override string Title => "Language";

    protected override string Icon => "globe";

    protected override bool IsShort => true;

    protected override Widget Content() => new ScrollView { Children = { new LanguageList() } };
}
