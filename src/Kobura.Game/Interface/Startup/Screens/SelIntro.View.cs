/*
 * Lays out the start menu as one column at the left, whose two entries call the click methods in
 * the other half of the class.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

public sealed partial class SelIntro
{
    /// <summary>
    /// The player's name is read here once, so it has to be known before the screen is built; a
    /// later change does not reach the label.
    /// </summary>
    protected override Widget Build() => new Widget
    {
        Children =
        {
            new Column
            {
                Anchor = Anchor.Left,
                Margin = new Edges(56f, 0f, 0f, 0f),
                Width = 300f,
                Gap = 12f,
                Children =
                {
                    new Label("Kobura", Roles.Display),
                    new Label("Hello, " + AllStaticMemberVariable.MP_PLAYERS_USER_NAME, Roles.Heading) { Wrap = false, Margin = new Edges(0f, 0f, 0f, 16f) },
                    Entry("Play", "play", OnClick_Play, Roles.Primary),
                    Entry("Quit", "exit", OnClick_Quit),
                },
            },
        },
    };

    /// <summary>
    /// The text doubles as the widget's name, so a new wording also changes the name by which the
    /// button is found.
    /// </summary>
    private static Button Entry(string text, string icon, Action clicked, string role = Roles.Button) =>
        new(text, clicked, role, icon) { Name = text, TextAlign = Align.Start, MinHeight = 52f };
}
