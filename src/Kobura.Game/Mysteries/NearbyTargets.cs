/*
 * Keeps a column of buttons for the story's people and things within reach of the player. Its own
 * widget is empty: the column is hung into MapHud when this screen is shown and must be removed
 * when it is hidden. Visibility is checked every frame, but the search runs only every half
 * second. Each search compares its result with _buttons, removes buttons of things that are gone
 * and adds new ones, so the others remain the same widgets.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using static Kobura.Game.Mysteries.AllStaticQVR;

namespace Kobura.Game.Mysteries;

/// <summary>
/// Lists the people and the story's things around the player in a corner of the window.
/// The key "Use" acts on the marked entry, and a click acts on the clicked entry.
/// </summary>
[PartOf(Home.Map, Order = 2)]
[Screen("nearby-mysteries")]
public sealed class NearbyTargets : Screen
{
    private const float UpdateSeconds = 0.5f;

    private const float ReachMetres = 3.2f;

    private static readonly string[] Tags = [Tag.QVR_ACTION_TRIGGER, Tag.QVR_AREA_TRIGGER, AllStaticMemberVariable.Tag.RESPAWN];

    private readonly Column _rows = new() { Name = "nearby", Gap = 6f, Across = Align.End };
    private readonly List<(Prompt Prompt, SceneObject Thing)> _near = [];
    private readonly Dictionary<SceneObject, Button> _buttons = [];
    private float _secondsUntilUpdate;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override Widget Build() => new();

    protected override void OnShown() => Interface.Screen<MapHud>()?.BelowCorner.Children.Add(_rows);

    protected override void OnHidden() => _rows.Remove();

    protected override void OnFrame(float seconds)
    {
        bool isHere = World.ActiveScene.Name == QuessaQvrRemake.Name;
        _rows.Visible = isHere && Interface.Screen<MapHud>() is { IsWhole: true } && Engagements.OwnCan(Bars.View);
        _secondsUntilUpdate -= seconds;
        // The time keeps running down while the list is hidden, so after a longer break it is
        // renewed in the first frame that has a player and a reader.
        if (!_rows.Visible || _secondsUntilUpdate > 0f || Avatar.Own(World)?.Object is not { } player || UIOptions.Instance.mainCamera1?.Object.Get<DialogueReader>() is not { } reader)
        {
            return;
        }

        _secondsUntilUpdate = UpdateSeconds;
        PromptSearch.Gather(player, _near);
        // Something counts as near only with a suitable tag, while active, closer than 3.2 metres,
        // with a label for this reader and actually reachable.
        var near = _near.Where(n => Tags.Contains(n.Thing.Tag) && n.Thing.Active
            && System.Numerics.Vector3.Distance(n.Thing.Transform.Position, player.Transform.Position) < ReachMetres
            && n.Prompt.Label(reader, n.Thing).Length > 0 && PromptReach.IsReachable(player, n.Prompt, n.Thing)).ToArray();
        // Copied to an array first, because the loop removes entries from the dictionary being
        // searched.
        foreach (var gone in _buttons.Keys.Where(t => near.All(n => n.Thing != t)).ToArray())
        {
            _buttons[gone].Remove();
            _buttons.Remove(gone);
        }

        foreach (var (prompt, thing) in near)
        {
            if (!_buttons.TryGetValue(thing, out var row))
            {
                string title = thing.Get<QVRTrigger_InterActionAnything>()?.Title ?? thing.Name;
                // Title and prompt are fixed when the button is made; later searches reuse it
                // unchanged for as long as the thing stays near.
                _buttons[thing] = row =
                    new Button(title, () => prompt.Act(reader, thing), Roles.HudButton, thing.Tag == AllStaticMemberVariable.Tag.RESPAWN ? "chat" : "search")
                    {
                        Name = "near-" + title, TextSize = 14f, Padding = new Edges(14f, 10f), IsSecondary = true,
                    };
                _rows.Children.Add(row);
            }

            // Renewed with each search, so the mark can trail the reader's target by up to half a
            // second.
            row.Selected = thing == reader.Target;
        }
    }
}
