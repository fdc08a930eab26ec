using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>Chooses the language of all screens; it changes at once.</summary>
[Screen("language")]
public sealed class LanguageMenu : SideMenu
{
    protected override string Title => "Language";

    protected override string Icon => "globe";

    protected override bool IsShort => true;

    protected override Widget Content() => new ScrollView { Children = { new LanguageList() } };
}
