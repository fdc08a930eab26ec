/*
 * Lays out a player's name tag as a centred column of crown, name, life bar and status, inside a
 * root widget that lets clicks through.
 */
using Kobura.Engine;

namespace Kobura.Game.Multiplayer;

public sealed partial class PlayerNames
{
    protected override Widget Build() => new() { IsClickThrough = true };

    /// <summary>
    /// Only the name has its text and shows from the start. The crown, life bar and status are
    /// hidden, so whoever fills them must also set Visible.
    /// </summary>
    private static Panel MakeName(string player) => new()
    {
        Role = Roles.Tip,
        Anchor = Anchor.Bottom,
        Padding = new Edges(10f, 3f),
        Children =
        {
            new Column
            {
                Gap = 0f,
                Across = Align.Center,
                Children =
                {
                    new Label("") { Name = "crown", Rich = true, Verbatim = true, Wrap = false, TextSize = 11f, Visible = false },
                    new Label(player) { Name = "name", Rich = true, Bold = true, Verbatim = true, Wrap = false, TextSize = 14f },
                    new ProgressBar { Name = "life", Width = 70f, Height = 6f, Visible = false },
                    new Label("") { Name = "status", Rich = true, Verbatim = true, TextSize = 12f, MaxWidth = 220f, TextAlign = Align.Center, Visible = false },
                },
            },
        },
    };
}
