using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using static Kobura.Protocol.Mysteries.QVRJSONCameraControls;

namespace Kobura.Game.Mysteries;

/// <summary>The camera view of a line in the story, and of later lines without their own view.</summary>
public sealed class StoryShot : Component
{
    // A lower camera would look at people from below.
    private const float LeastCameraHeightMetres = 1.05f;

    private const float MostCameraOffsetMetres = 30f;

    /// <param name="from">The origin of the control's position and direction; null for the player.</param>
    public static void Show(QVRJSONCameraControl control, (Vector3 At, Quaternion Turn)? from)
    {
        if (control.pos is not { } pos || Avatar.Own(GameState.World)?.Object is not { } player)
        {
            return;
        }

        var world = player.World;
        var shot = (world.First<StoryShot>() ?? world.Create("StoryShot").Add<StoryShot>()).Transform;
        var at = Vector3.Clamp(pos.ToVector(), new(-MostCameraOffsetMetres, LeastCameraHeightMetres, -MostCameraOffsetMetres), new(MostCameraOffsetMetres));
        var (stand, turn) = from ?? (player.Transform.Position, player.Transform.Rotation);
        shot.SetPositionAndRotation(stand + Vector3.Transform(at, turn), turn * Angles.ToRotation(control.rot?.x ?? 0f, control.rot?.y ?? 0f, 0f));
    }

    protected override void OnWake() =>
        Object.Add<Camera>(c => (c.Order, c.FieldOfView) = (World.All<Camera>().Where(static o => o.Target is null).Max(static o => o.Order) + 1, 45f));

    protected override void OnFrame(float seconds)
    {
        if (!DialogueManager.Instance.IsConversationActive)
        {
            Object.Destroy();
        }
    }
}
