using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

public sealed partial class PlayerNames
{
    protected override Widget Build() => new() { IsPicture = true };

    /// <summary>Its foot stays above the head.</summary>
    private static Panel MakeName(string player) => new()
    {
        Role = Roles.Hud,
        Anchor = Anchor.Bottom,
        Padding = new Edges(10f, 3f),
        Children = { new Label(player) { Verbatim = true, Wrap = false, TextSize = 14f } },
    };
}
