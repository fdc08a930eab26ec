/*
 * Handles searchable furniture, places with a text and things to photograph, told apart by Kind
 * together with the matching record. The prompts lead to Use, which opens the search screen or
 * tells the area's lines, while a photo is hooked up in OnStart and tells its lines when
 * photographed. Told lines end in Finish, which removes the object and solves the quest; furniture
 * doesn't pass through there. Kind and Photo must be set before OnStart runs.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Game.Story.Photos;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using static Kobura.Game.Mysteries.AllStaticQVR;

namespace Kobura.Game.Mysteries;

/// <summary>An object of the story that the player can use: furniture to search, a place with a text, or something to photograph.</summary>
public sealed class QVRTrigger_InterActionAnything : Component
{
    [Listed]
    private static readonly Prompt[] Prompts =
    [
        new(Tag.QVR_ACTION_TRIGGER, static (_, it) =>
            it.Get<QVRTrigger_InterActionAnything>()?.CanBeSearched == true ? "Search" : "", static (_, it) => it.Get<QVRTrigger_InterActionAnything>()!.Use())
        {
            RangeMetres = 2.1f,
            MiddleHeightMetres = 0.9f,
            CostBonus = 0.7f,
            SecondLine = static it => TranslationManager.Instance.Translate(it.Get<QVRTrigger_InterActionAnything>()?.Title ?? ""),
        },
        new(Tag.QVR_AREA_TRIGGER, static (_, _) => "Look closer", static (_, it) => it.Get<QVRTrigger_InterActionAnything>()!.Use())
        {
            RangeMetres = 2.4f,
            MiddleHeightMetres = 0.4f,
            CostBonus = 0.35f,
            NeedsSameRoom = true,
            SecondLine = static it => TranslationManager.Instance.Translate(it.Get<QVRTrigger_InterActionAnything>()?.Title ?? ""),
        },
    ];

    internal GAME_SET Kind { get; set; }

    public QVRStoryModeItemHoldings? Holdings { get; set; }

    public QVRJSONStoryModeItemArea? Area { get; set; }

    public QVRJSONStoryModeItemPhoto? Photo { get; set; }

    public string Title => Holdings?.qvrJSONStoryModeItem.name ?? Area?.name ?? Photo?.name ?? "";

    /// <summary>
    /// Needs a position that has something in it, and the player on the front side: one metre ahead
    /// along Forward the dot product is 1, one metre behind it is -1.
    /// </summary>
    private bool CanBeSearched => Holdings?.positions.Any(static p => p.Children.Any()) == true
        && Avatar.Own(World)?.Transform is { } player && Vector3.Dot(player.Position - Transform.Position, Transform.Forward) > 0f;

    /// <summary>
    /// Does nothing when Kind and its record don't match, or for a photo.
    /// </summary>
    public void Use()
    {
        if (Kind == GAME_SET.LOCKER && Holdings is { } furniture)
        {
            World.Interface.Open<SelectionManagerQVR>(s => s.Furniture = furniture);
        }
        else if (Kind == GAME_SET.AREA && Area is { } area)
        {
            // Comes before Tell, which takes the resulting position and turn as its origin.
            var from = PlacePlayer(area);
            World.First<InitStuffForStoryModeQVR>()?.Telling = area.quest;
            StoryLines.Tell(area.jsonDialoguesQVR, () => Finish(area), from);
        }
    }

    protected override void OnStart()
    {
        if (Kind == GAME_SET.PHOTO && Photo is { } photo)
        {
            Object.Add<Photogenic>(p => (p.Caption, p.IsFlat, p.Photographed) = (photo.name, photo.resourceItem == StoryMarks.WritingTemplate, showPhotoDialogue));
        }
    }

    /// <returns>The origin of the lines' camera views; null if there are none.</returns>
    private (Vector3 At, Quaternion Turn)? PlacePlayer(QVRJSONStoryModeItemArea area)
    {
        if (Avatar.Own(World)?.Transform is not { } player)
        {
            return null;
        }

        if (area.jsonDialoguesQVR.Exists(static l => l.camera.pos is not null))
        {
            // Lines with camera positions need the player on the mark itself; the player's own
            // height is kept.
            player.SetPositionAndRotation(Transform.Position with { Y = player.Position.Y }, Transform.Rotation);
            return (player.Position, player.Rotation);
        }

        // Dropping Y turns the player only sideways. The limit is a squared length, so within 0.2
        // m the player isn't turned, as the direction means little there.
        if ((Transform.Position - player.Position) with { Y = 0f } is var way && way.LengthSquared() > 0.04f)
        {
            player.Rotation = Angles.Look(way);
        }

        return null;
    }

    private void showPhotoDialogue() => StartRoutine(PhotoDialogueSteps());

    private IEnumerable<Wait> PhotoDialogueSteps()
    {
        // The picture may be taken while another conversation runs, so the lines wait until it is
        // over and the player can talk.
        yield return Wait.Until(static () => !DialogueManager.Instance.IsConversationActive && Engagements.OwnCan(Bars.Talking));
        StoryLines.Tell(Photo!.jsonDialoguesQVR, () => Finish(Photo));
    }

    private void Finish(QVRJSONObjective record)
    {
        Object.Destroy();
        MysteryBook.Instance.Solve(record.quest);
    }
}
