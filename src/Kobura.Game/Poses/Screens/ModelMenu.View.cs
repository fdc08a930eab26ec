/*
 * Builds the panel with which the player places and poses a model. The upper rows turn, move and
 * size it, and three tabs offer movements, poses kept here and poses online. The buttons look up
 * Model when they are pressed, not when the panel is built, so they act on the model of that
 * moment. A pose from any tab ends in a call on Model, by Take, Play or Rest.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.UserContent.Casts;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

public sealed partial class ModelMenu
{
    /// <summary>
    /// This key stands in one list with the names of movements, so no movement may bear it.
    /// </summary>
    private const string AsLastTime = "as-last-time";

    /// <summary>
    /// Read once when the panel is built, so the row "As last time" keeps giving that role,
    /// whatever the player tries meanwhile.
    /// </summary>
    private PhotoRole? _lastRole;

    private readonly Button _still = new("Hold still", null, Roles.Button, "pause") { Name = "hold-still", Grow = 1f, Padding = new Edges(8f, 10f) };

    private readonly Button _beside = new("Face whoever poses beside", null, Roles.Button) { Name = "face-beside", Padding = new Edges(4f, 6f), Visible = false };

    protected override Widget Content()
    {
        _beside.Clicked = FaceBeside;
        // This must come before Movements is called, which adds its extra row only if a role is
        // set.
        _lastRole = Model?.Last;
        // The exclusive or with true flips the value, and without a model nothing happens.
        _still.Clicked = () => Model?.IsStill ^= true;
        var tabs = new Tabs(["Movements", "Kept here", "Online"]);
        // No editor is passed to either page, so poses can be taken here but not saved. The online
        // page also hands over the id of the pose.
        var (movements, kept, online, places) = (Movements(), PosePages.Here(this, pose => Model?.Take(pose)),
            PosePages.Online(this, (pose, id) => Model?.Take(pose, id)), Places());
        tabs.Changed = _ => Show();
        // Called once by hand, since the pages need their first visibility before any tab is
        // changed.
        Show();
        return new Column
        {
            Gap = 12f,
            Children =
            {
                places,
                new Row
                {
                    Gap = 8f,
                    Children =
                    {
                        _still,
                        new Button("Done", LetGo, Roles.Button, "run") { Name = "let-go", Grow = 1f, Padding = new Edges(8f, 10f) },
                        new Button("", static () => PhoneCameraManager.Instance.OnClick_TakePictureScreenshot(), Roles.Button, "camera")
                        {
                            Name = "take-picture", Tip = "Take a picture",
                        },
                        new Button("", () => Open(World, CastsMenu.Entrance), Roles.Button, "save") { Name = "casts", Tip = "Keep them as they stand" },
                    },
                },
                tabs,
                new Widget { Grow = 1f, Children = { movements, kept, online } },
            },
        };

        void Show()
        {
            // The rows for placing belong to the movements and are hidden with them.
            places.Visible = tabs.Index == 0;
            (movements.Visible, kept.Visible, online.Visible) = (tabs.Index == 0, tabs.Index == 1, tabs.Index == 2);
            // The two pages of poses are listed anew whenever their tab is shown, while the
            // movements were filled when the panel was built.
            if (kept.Visible)
            {
                kept.List();
            }
            else if (online.Visible)
            {
                online.List();
            }
        }
    }

    /// <summary>
    /// The texts give centimetres but Step gets metres, so "+26 cm" passes 0.26. Turn gets degrees,
    /// as its texts say.
    /// </summary>
    private Column Places() => new()
    {
        Gap = 6f,
        Children =
        {
            Line("Turn", ("-45°", () => Model?.Turn(-45f)), ("-10°", () => Model?.Turn(-10f)), ("+10°", () => Model?.Turn(10f)), ("+45°", () => Model?.Turn(45f))),
            Line("Ahead", ("-26 cm", () => Model?.Step(-0.26f)), ("-2 cm", () => Model?.Step(-0.02f)), ("+2 cm", () => Model?.Step(0.02f)), ("+26 cm", () => Model?.Step(0.26f))),
            Line("Size", ("Smaller", () => Grow(-0.1f)), ("Larger", () => Grow(0.1f))),
            Line("With you", ("Come here", ComeHere), ("Face each other", () => WithPlayer(Model!.Face))),
            _beside,
            new Toggle("Come as close as you like", changed: StandClose) { Name = "stand-close" },
        },
    };

    /// <summary>
    /// Lays out one caption and its buttons. The caption's fixed width lines up the buttons of all
    /// rows, and each button is named after its text.
    /// </summary>
    private static Row Line(string name, params (string Text, Action Act)[] buttons) => new()
    {
        Gap = 4f,
        Across = Align.Center,
        Children =
        {
            new Label(name, Roles.Caption) { Width = 64f, Wrap = false },
            buttons.Select(static b => new Button(b.Text, b.Act, Roles.Button) { Name = b.Text, Grow = 1f, Padding = new Edges(4f, 6f) }),
        },
    };

    private ScrollList Movements()
    {
        var list = new ScrollList { Name = "movements", RowHeight = 34f, Gap = 2f, Anchor = Anchor.Fill };
        // Makes one flat list: "Stand normally" first, then for each group a heading with an empty
        // key, followed by the group's movements.
        var rows = ActionOption.Groups("poses").SelectMany(static g => ActionOption.Read("poses", g).Prepend(new ActionOption("", g, "", [])))
            .Prepend(new ActionOption(PersonController.MovingState, "Stand normally", "", [])).ToList();
        if (_lastRole is not null)
        {
            // Index 1 is right below "Stand normally" and above the first heading.
            rows.Insert(1, new ActionOption(AsLastTime, "As last time", "", []));
        }

        // The empty key marks a heading, which becomes a label that can't be pressed.
        list.Show(rows, row => row.Key.Length == 0
            ? new Label(row.Text, Roles.Caption) { Wrap = false, Margin = new Edges(4f, 12f, 0f, 0f) }
            : new Button(row.Text, () => Play(row.Key), Roles.Quiet) { Name = row.Key, Padding = new Edges(10f, 4f), TextAlign = Align.Start });
        return list;
    }

    /// <summary>
    /// Two keys are no movements to play: the moving state brings the model to rest, and the key
    /// for last time takes the remembered role. Anything else goes to the model as a movement's
    /// name.
    /// </summary>
    private void Play(string movement)
    {
        if (movement == PersonController.MovingState)
        {
            Model?.Rest();
        }
        else if (movement == AsLastTime)
        {
            // The role can't be null here, because the row with this key exists only if there is
            // one.
            Model?.Take(_lastRole!);
        }
        else
        {
            Model?.Play(movement);
        }
    }

    private void ComeHere()
    {
        // Both the player and the main camera are needed, and if either is missing the model stays
        // where it is.
        if (Player is { } player && UIOptions.Instance.mainCamera1 is { } view)
        {
            Model?.Come(player.Position, view.Transform);
        }
    }

    private void FaceBeside()
    {
        // The neighbour is looked up at the press, so it is the nearest one at that moment. If
        // there is none, the model doesn't turn.
        if (NearestOtherModel is { } other)
        {
            Model!.Face(other.Transform);
        }
    }

    /// <summary>
    /// Runs the action with the player's transform, and only when both a model and the player are
    /// there.
    /// </summary>
    private void WithPlayer(Action<Transform> act)
    {
        if (Model is not null && Player is { } player)
        {
            act(player);
        }
    }
}
