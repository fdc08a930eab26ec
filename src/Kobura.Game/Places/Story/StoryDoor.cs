/*
 * Places the doors of the story and lets players go through them. AddTo names the scene object
 * after the door's key, and Portal later finds the destination by that name, so renaming the
 * object breaks the door. The prompt and the optional trigger on a landing both end in Open, which
 * repeats the checks because the trigger never passes through the prompt.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Places.Story;

/// <summary>The object's name is the door's key in the table "portals".</summary>
internal sealed class StoryDoor : Component
{
    public const string Tag = "DoorNewScene";

    [Listed]
    private static readonly Prompt Enter = new(Tag, static (_, door) => Portal(door) is { } way && door.World.Catalogue.HasScene(way.Scene)
        ? LeadsOut(door, way) ? "Go out" : "Enter"
        : "", static (_, door) => Open(door))
    {
        RangeMetres = 2.6f,
        MiddleHeightMetres = 1.2f,
        CostBonus = 0.2f,
        HalfWidthMetres = 0.45f,
        SecondLine = static door => TranslationManager.Instance.Translate(
            IsInRoom ? RoomRefusal : Portal(door) is not { } way ? "" : StoryLocks.Instance.Says(way.Lock) is { Length: > 0 } locked ? locked : way.Place),
    };

    private const string RoomRefusal = "Opens when you play the story alone";

    public Vector3? TriggerSpot { get; private init; }

    private static bool IsInRoom => GameState.World.Room is not null;

    public static void AddTo(Scene scene, PlanDoor plan)
    {
        var door = scene.Add(plan.Key, plan.At, new Vector3(0f, plan.Yaw, 0f));
        door.Tag = Tag;
        door.Add(new StoryDoor { TriggerSpot = plan.TriggerSpot });
        if (plan.TriggerSpot is { } landing)
        {
            var stairs = scene.Add("Landing", landing, new Vector3(0f, plan.Yaw, 0f));
            // The box is 2 high and centred 1 above the landing, so it stands on the floor.
            stairs.Add<BoxCollider>(c => (c.Center, c.Size, c.IsTrigger) = (Vector3.UnitY, new Vector3(plan.TriggerWidth, 2f, 1.2f), true));
            stairs.Add<TriggerZone>(z => z.Entered = _ => Open(door));
        }
    }

    private static bool LeadsOut(SceneObject door, StoryPortal way) => PlacePlans.IsOutside(way.Scene) && !PlacePlans.IsOutside(door.World.ActiveScene.Name);

    private static StoryPortal? Portal(SceneObject door) => SceneManagerStoryModus.Instance.getProperName(door.Name);

    private static void Open(SceneObject door)
    {
        if (IsInRoom)
        {
            AudioManagerArchive.Instance.playAudioDoorIsLocked1();
            GameState.World.Interface.Notice(RoomRefusal);
            return;
        }

        // TryOpen comes last, so a lock is not tried for a door that leads nowhere.
        if (Portal(door) is { } portal && door.World.Catalogue.HasScene(portal.Scene) && StoryLocks.Instance.TryOpen(portal.Lock))
        {
            AudioManagerArchive.Instance.playAudioDoorSliding1();
            SceneManagerStoryModus.Instance.Enter(portal);
        }
    }
}
