/*
 * Makes one joint of a PoseEditor editable by the general edit tools. The tools work in world
 * space, the editor in joint angles and local positions, so Form and Before convert between them
 * through the parent bone. Writing goes through the editor, which remembers the earlier state and
 * freezes the person, and RayDistance measures how near a click came.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>A bone that the player turns within its natural limits. Only the whole body can also be moved.</summary>
public sealed record PosedBone(PoseEditor Editor, BodyJoint Joint) : IEditable
{
    private const string Root = "PelvisRoot";

    private const float ClickMetres = 0.055f;
    private const float FingerClickMetres = 0.03f;
    private const float BackClickMetres = 0.1f;
    private const float HeadClickMetres = 0.17f;

    /// <summary>Bones of the face have none, since the rings would hide the face.</summary>
    public EditTools Tools => Joint.Bone == Root ? EditTools.Turn | EditTools.Move : Joint.IsFace ? EditTools.None : EditTools.Turn;

    /// <summary>
    /// A chosen bone can outlast the pose, so this turns false once the person is released or
    /// destroyed.
    /// </summary>
    public bool Exists => !Editor.IsDestroyed && Editor.IsStill;

    public Vector3 Middle => Bone.Position;

    public Quaternion Axes => Bone.Parent!.Rotation;

    public Form Form
    {
        get => new(Bone.Position, Bone.Rotation, Vector3.One);
        set
        {
            // The inverse of the parent's rotation turns the world rotation into a local one, from
            // which the joint takes its angles.
            Editor.Turn(Joint, Joint.Angles(Quaternion.Inverse(Axes) * value.Turn));
            // For other bones the place in the value is ignored.
            if (Joint.Bone == Root)
            {
                Editor.Pelvis = Bone.Parent!.InversePoint(value.Place);
            }
        }
    }

    public Form Before
    {
        get
        {
            var (place, turn) = Editor.Before(Bone);
            return new Form(Bone.Parent!.Point(place), Axes * turn, Vector3.One);
        }
    }

    private Transform Bone => Editor.Bone(Joint.Bone)!;

    public Form FormWith(Vector3 angles) => Form with { Turn = Axes * Joint.Rotation(angles) };

    /// <summary>
    /// Nothing is left to do, as setting Form has already written to the bone.
    /// </summary>
    public void Settle()
    {
    }

    /// <summary>1 is the greatest distance at which a click selects the bone.</summary>
    internal float RayDistance(Vector3 from, Vector3 way)
    {
        var (start, end) = (Bone.Position, End);
        // The spine is tested before the digit, so a name like "Spine1" counts as back and not as
        // finger.
        float thickness = Joint.Bone == "Head" ? HeadClickMetres : Joint.Bone.StartsWith("Spine", StringComparison.Ordinal) ? BackClickMetres
            : char.IsDigit(Joint.Bone[^1]) ? FingerClickMetres : ClickMetres;
        float least = float.MaxValue;

        // Tests the points at 0, 0.25, 0.5 and 0.75 of the bone's length. The end itself is left
        // out.
        for (float part = 0f; part < 1f; part += 0.25f)
        {
            // The length of the cross product is the distance from the line of the click only if
            // way has length 1.
            least = MathF.Min(least, Vector3.Cross(Vector3.Lerp(start, end, part) - from, way).Length());
        }

        // At scale 1, a click 0.015 m beside a finger gives 0.5 and selects it, while 0.11 m
        // beside an arm gives 2 and misses.
        return least / (thickness * Bone.WorldScale.Y);
    }

    /// <summary>
    /// The bone reaches to its first child that is a joint too. Without one it counts as a single
    /// point.
    /// </summary>
    private Vector3 End =>
        Joint.Bone == "Head" ? Bone.Point(new Vector3(0f, 0.17f, 0f))
        : Bone.Children.FirstOrDefault(static c => BodyJoint.Find(c.Name) is not null)?.Position ?? Bone.Position;
}
