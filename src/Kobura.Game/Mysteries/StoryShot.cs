using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using static Kobura.Protocol.Mysteries.QVRJSONCameraControls;

namespace Kobura.Game.Mysteries;

/// <summary>A view that the story chooses for a line. It stays until another line has one of its own, or all is said.</summary>
public sealed class StoryShot : Component
{
    // The lens stays above the hips of people there.
    private const float Lowest = 1.05f;
    private const float Farthest = 30f;

    /// <param name="control">Where it is, seen from there.</param>
    /// <param name="from">The place from which it is told; null for the player, who turns with the view while she looks with her own eyes.</param>
    public static void Show(QVRJSONCameraControl control, (Vector3 At, Quaternion Turn)? from)
    {
        if (control.pos is not { } pos || Avatar.Own(GameState.World)?.Object is not { } player)
        {
            return;
        }

        var world = player.World;
        var shot = (world.First<StoryShot>() ?? world.Create("StoryShot").Add<StoryShot>()).Transform;
        var at = Vector3.Clamp(pos.ToVector(), new(-Farthest, Lowest, -Farthest), new(Farthest));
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
