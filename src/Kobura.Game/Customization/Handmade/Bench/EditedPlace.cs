/*
 * Lets the edit tools move, turn, size and tint a worn thing by changing its place on a bone.
 * Setting Form stores the values relative to the bone, and Put copies them to the shown object.
 * The callbacks tell the owner about a new tint, a size over the limit and the end of an edit.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Customization.Handmade;

/// <summary>A place on the body where the thing on the workbench is worn. The player edits the place, not the thing.</summary>
/// <param name="Shown">The thing as the model wears it in this place.</param>
public sealed record EditedPlace(HandmadeThing.Place Place, SceneObject Shown) : IEditable
{
    private const float MostCloneScale = 2f;

    /// <summary>Whether another player made the thing.</summary>
    public bool IsClone { get; init; }

    public EditTools Tools => EditTools.All;

    public bool Exists => !Shown.IsDestroyed;

    public Transform Hanging => Shown.Transform;

    public Vector3 Middle => Shown.Transform.Position;

    public Quaternion Axes => Shown.Transform.Parent!.Rotation;

    public Form Form
    {
        get => new(Shown.Transform.Position, Shown.Transform.Rotation, Place.scale.ToVector(), Place.isTinted ? EditedPart.ColorOf(Place.color) : null);
        set
        {
            var bone = Shown.Transform.Parent!;
            Place.pos = HandmadeThing.Triple.Of(bone.InversePoint(value.Place));
            Place.rot = HandmadeThing.Triple.Of(Angles.FromRotation(Quaternion.Inverse(bone.Rotation) * value.Turn));
            Place.scale = HandmadeThing.Triple.Of(IsClone ? EditedPart.ClampScale(value.Size, MostCloneScale) : EditedPart.ClampScale(value.Size));
            // Tests the size asked for, not the one stored: for a clone, (1, -3, 1) is stored as
            // (1, -2, 1) and calls TooLarge.
            if (IsClone && Vector3.Abs(value.Size) is var wanted && MathF.Max(wanted.X, MathF.Max(wanted.Y, wanted.Z)) > MostCloneScale)
            {
                TooLarge?.Invoke();
            }

            // Compared before the old tint is overwritten below. Moving a thing with its colour
            // unchanged therefore doesn't call Dyed.
            bool isDyed = Place.isTinted != value.Color.HasValue || (value.Color is { } chosen && EditedPart.ColorOf(Place.color) != chosen);
            (Place.isTinted, Place.color) = (value.Color.HasValue, value.Color is { } color ? EditedPart.TripleOf(color) : new(1f, 1f, 1f));
            // Comes before Dyed, so that a handler finds the object already in its new place.
            Put();
            if (isDyed)
            {
                Dyed?.Invoke();
            }
        }
    }

    public Action? TooLarge { get; init; }

    public Action? Dyed { get; init; }

    internal static void Tidy(HandmadeThing.Place place) =>
        (place.scale, place.color) = (HandmadeThing.Triple.Of(EditedPart.ClampScale(place.scale.ToVector())), EditedPart.TripleOf(EditedPart.ColorOf(place.color)));

    /// <summary>
    /// Form calls this itself; after changing Place directly, call it to bring the shown object up
    /// to date.
    /// </summary>
    public void Put() => (Shown.Transform.LocalPosition, Shown.Transform.LocalRotation, Shown.Transform.LocalScale) =
        (Place.pos.ToVector(), Angles.ToRotation(Place.rot.ToVector()), Place.scale.ToVector());

    public Action? Settled { get; init; }

    public void Settle() => Settled?.Invoke();

    /// <summary>
    /// Two edits are equal if they hold the same Place object, whatever object shows it.
    /// </summary>
    public bool Equals(EditedPlace? other) => ReferenceEquals(other?.Place, Place);

    public override int GetHashCode() => Place.GetHashCode();
}
