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
    private static readonly Prompt[] Uses =
    [
        new(Tag.QVR_ACTION_TRIGGER, static (_, it) =>
            it.Get<QVRTrigger_InterActionAnything>()?.CanBeUsed == true ? "Search" : "", static (_, it) => it.Get<QVRTrigger_InterActionAnything>()!.Use())
        {
            Range = 2.1f,
            Height = 0.9f,
            Weight = 0.7f,
            Extra = static it => TranslationManager.Instance.Say(it.Get<QVRTrigger_InterActionAnything>()?.Title ?? ""),
        },
        new(Tag.QVR_AREA_TRIGGER, static (_, _) => "Look closer", static (_, it) => it.Get<QVRTrigger_InterActionAnything>()!.Use())
        {
            Range = 2.4f,
            Height = 0.4f,
            Weight = 0.35f,
            IsInRoom = true,
            Extra = static it => TranslationManager.Instance.Say(it.Get<QVRTrigger_InterActionAnything>()?.Title ?? ""),
        },
    ];

    internal GAME_SET Kind { get; set; }

    public QVRStoryModeItemHoldings? Holdings { get; set; }

    public QVRJSONStoryModeItemArea? Area { get; set; }

    public QVRJSONStoryModeItemPhoto? Photo { get; set; }

    public string Title => Holdings?.qvrJSONStoryModeItem.name ?? Area?.name ?? Photo?.name ?? "";

    private bool CanBeUsed => Holdings?.positions.Any(static p => p.Children.Any()) == true
        && Avatar.Own(World)?.Transform is { } player && Vector3.Dot(player.Position - Transform.Position, Transform.Forward) > 0f;

    public void Use()
    {
        if (Kind == GAME_SET.LOCKER && Holdings is { } furniture)
        {
            World.Interface.Open<SelectionManagerQVR>(s => s.Furniture = furniture);
        }
        else if (Kind == GAME_SET.AREA && Area is { } area)
        {
            var from = LookAt(area);
            World.First<InitStuffForStoryModeQVR>()?.Telling = area.quest;
            StoryLines.Tell(area.jsonDialoguesQVR, () => Told(area), from);
        }
    }

    protected override void OnStart()
    {
        if (Kind == GAME_SET.PHOTO && Photo is { } photo)
        {
            Object.Add<Photogenic>(p => (p.Caption, p.IsFlat, p.Photographed) = (photo.name, photo.resourceItem == StoryMarks.Writing, showPhotoDialogue));
        }
    }

    /// <returns>The avatar's new position and direction, as the origin of the camera views; null if no line has one.</returns>
    private (Vector3 At, Quaternion Turn)? LookAt(QVRJSONStoryModeItemArea area)
    {
        if (Avatar.Own(World)?.Transform is not { } player)
        {
            return null;
        }

        if (area.jsonDialoguesQVR.Exists(static l => l.camera.pos is not null))
        {
            player.SetPositionAndRotation(Transform.Position with { Y = player.Position.Y }, Transform.Rotation);
            return (player.Position, player.Rotation);
        }

        if ((Transform.Position - player.Position) with { Y = 0f } is var way && way.LengthSquared() > 0.04f)
        {
            player.Rotation = Angles.Look(way);
        }

        return null;
    }

    private void showPhotoDialogue() => StartRoutine(Steps());

    private IEnumerable<Wait> Steps()
    {
        yield return Wait.Until(static () => !DialogueManager.Instance.IsConversationActive && Engagements.OwnCan(Bars.Talking));
        StoryLines.Tell(Photo!.jsonDialoguesQVR, () => Told(Photo));
    }

    private void Told(QVRJSONObjective record)
    {
        Object.Destroy();
        MysteryBook.Instance.Solve(record.quest);
    }
}
