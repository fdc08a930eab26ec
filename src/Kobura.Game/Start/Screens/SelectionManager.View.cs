/*
 * Lays out the first screen, where the player chooses an edition: a logo, a language row, two
 * large buttons and a row of four small ones. Mode builds the large buttons and Small the small
 * ones, and a press on either kind leads to Play with the edition and the button. RoleOf
 * highlights the edition played last.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Start;

public sealed partial class SelectionManager
{
    /// <summary>
    /// Field initializers can't use the instance, so Mode is static and leaves the button without a
    /// handler. Build adds the handler and the role.
    /// </summary>
    private readonly Button _qz = Mode("play-qz", "school", "School life", "A school, a town and everybody who lives there. Dress up, explore, make friends.");
    private readonly Button _kx = Mode("play-kx", "book", "Tokaze High", "A story by day and by night, with sixty-two quests, a patrol cap and seven cats.");

    protected override Widget Build()
    {
        _qz.Clicked = OnClick_Play_QZ;
        _kx.Clicked = OnClick_Play_WM;
        (_qz.Role, _kx.Role) = (RoleOf(GAME_SET.QZ, Roles.Button), RoleOf(GAME_SET.KX, Roles.Button));
        return new Widget
        {
            Children =
            {
                new Logo { Anchor = Anchor.Top, Margin = new Edges(0f, 40f, 0f, 0f), Height = 136f },
                new LanguageRow { Anchor = Anchor.TopRight, Margin = new Edges(0f, 12f, 16f, 0f) },
                new Row { Anchor = Anchor.Bottom, Margin = new Edges(0f, 0f, 0f, 66f), Gap = 16f, Across = Align.Stretch, Children = { _qz, _kx } },
                new Row
                {
                    Anchor = Anchor.Bottom,
                    Margin = new Edges(0f, 0f, 0f, 10f),
                    Gap = 8f,
                    Children =
                    {
                        Small("Village", "Small people, gifts and islands", GAME_SET.VW),
                        Small("Heights", "The same as Village, in warm colours", GAME_SET.YH),
                        Small("Mysteries", "A riddle in four days", GAME_SET.QVR),
                        Small("Heroes", "Blasters, paint and straw puppets", GAME_SET.QEV),
                    },
                },
            },
        };
    }

    /// <summary>
    /// Compares with the last played edition at the time of the call. If that was GAME_SET.KX, _kx
    /// gets Roles.Primary, and _qz keeps the usual role it passed in.
    /// </summary>
    private static string RoleOf(GAME_SET edition, string usual) => ForAllEditions.LastPlayed == edition ? Roles.Primary : usual;

    /// <summary>
    /// The name comes from the title, so "Village" gives "play-village". A changed title therefore
    /// changes the name by which the button can be found.
    /// </summary>
    private Button Small(string title, string text, GAME_SET edition)
    {
        var button = new Button("", null, RoleOf(edition, Roles.HudButton))
        {
            Name = "play-" + title.ToLowerInvariant(),
            Padding = new Edges(14f, 5f),
            MinHeight = 0f,
            Children =
            {
                new Column { Gap = 0f, Children = { new Label(title) { Name = "title", TextSize = 14f, Bold = true }, new Label(text) { TextSize = 12f } } },
            },
        };
        // Set after construction, since the handler hands the button itself to Play. Play writes
        // into the label named "title" inside it, so that name must stay.
        button.Clicked = () => Play(edition, button);
        return button;
    }

    /// <summary>
    /// The label of the large title needs the name "title" too, because Play looks it up in
    /// whichever button was pressed.
    /// </summary>
    private static Button Mode(string name, string icon, string title, string text) => new()
    {
        Name = name,
        Width = 408f,
        Padding = new Edges(22f, 16f, 22f, 20f),
        Children =
        {
            new Row
            {
                Gap = 18f,
                Children =
                {
                    new Icon(icon, 52f),
                    new Column { Gap = 2f, Grow = 1f, Children = { new Label(title, Roles.Title) { Name = "title", TextSize = 24f }, new Label(text) { TextSize = 15f } } },
                },
            },
        },
    };
}
