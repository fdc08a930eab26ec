/*
 * Lets the player bend the avatar's body by hand, through three nested lists: groups of bones, the
 * bones of a group, and a slider for each axis of a bone. Each list hands on a way back that
 * builds the one before it anew. The sliders keep no value of their own; they read and write the
 * turn held by the PoseEditor of the target player.
 */
using System.Numerics;

namespace Kobura.Game.Player;

/// <summary>The pose editor's lists: what to do, which part of the body, how far it turns.</summary>
public sealed partial class ActionMenu
{
    private const string Bones = "bones";
    private const float Farthest = 120f;

    private static readonly Vector3[] Axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];

    /// <summary>
    /// Null without a target player, which is why the callers use it conditionally; otherwise the
    /// component is added at first use.
    /// </summary>
    private static PoseEditor? Editor => UIOptions.Instance.targetPlayer?.GetOrAdd<PoseEditor>();

    /// <summary>Opens or closes the pose editor.</summary>
    public void doCustomPose() => ToggleList("Pose editor", EditorRows);

    private IReadOnlyList<ActionRow> EditorRows() =>
    [
        new("Hold still", static () => Editor?.Freeze(), "pause"),
        new("Move again", static () => Editor?.Release(), "play"),
        .. ActionOption.Groups(Bones).Select(g => new ActionRow(g, () => ShowBones(g), "person") { Opens = true }),
    ];

    private void ShowBones(string group) => ShowList(
        group,
        [.. ActionOption.Read(Bones, group).Select(bone => new ActionRow(bone.Text, () => ShowTurns(group, bone)) { Opens = true })],
        () => ShowList("Pose editor", EditorRows()));

    private void ShowTurns(string group, ActionOption bone)
    {
        Editor?.Freeze();
        // The Icon column holds the name for the X axis, and More those for Y and Z. A lone "-"
        // leaves the axis out, and a leading "-" reverses it: "-", "-Bend", "Tilt" gives Bend
        // about minus Y and Tilt about Z. A name must not be empty, as its first character is
        // read.
        string[] names = [bone.Icon, .. bone.More];
        ShowList(
            bone.Text,
            [
                .. Axes.Zip(names).Where(static a => a.Second != "-").Select(a => Turn(bone.Key, a.Second.TrimStart('-'), a.Second[0] == '-' ? -a.First : a.First)),
                new("As it was", () =>
                {
                    // The list is shown again after the reset so that its sliders are built anew.
                    Editor?.Turn(bone.Key, Vector3.Zero);
                    ShowTurns(group, bone);
                }, "undo"),
            ],
            () => ShowBones(group));
    }

    private static ActionRow Turn(string bone, string name, Vector3 axis) => new(name, static () => { })
    {
        Slider = new(
            -Farthest,
            Farthest,
            () => Vector3.Dot(Editor?.TurnOf(bone) ?? Vector3.Zero, axis),
            degrees =>
            {
                if (Editor is { } editor)
                {
                    var now = editor.TurnOf(bone);
                    // Changes only the part along this axis. With a turn of (10, 20, 0), axis
                    // minus Y and 5 degrees asked, the present part is -20, so 25 times the axis
                    // is added, giving (10, -5, 0).
                    editor.Turn(bone, now + (axis * (degrees - Vector3.Dot(now, axis))));
                }
            }),
    };
}
