using Kobura.Engine;

namespace Kobura.Game.Player;

public sealed partial class MapHud
{
    protected override Widget Build() => new Button("", Pause, Roles.Button, "menu")
    {
        Name = "menu",
        Tip = "Pause (Esc)",
        Anchor = Anchor.TopRight,
        Margin = 16f,
        Width = 50f,
        Padding = 8f,
    };
}
