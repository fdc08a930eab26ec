/*
 * Lets the builder's edit tools work on one part of the thing on the workbench. Reading Form
 * combines the shown object's place and turn with the scale and paint stored in the part. Setting
 * it converts the values back, stores them in the part and has BenchThing refresh the object. Tidy
 * brings a part's stored values into the ranges and forms used here.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Customization.Handmade;

public sealed record EditedPart(BenchThing Thing, HandmadeThing.Part Part) : IEditable
{
    private const float LeastScale = 0.001f, MostScale = 10f;

    /// <summary>Number of the surface that gets colours and patterns; 0 for the whole part.</summary>
    public int Surface { get; init; }

    /// <summary>
    /// Checks Exists first, because the lookup that follows needs a shown object.
    /// </summary>
    public IReadOnlyList<Color> OriginalColors => Exists ? Thing.ObjectOf(Part)!.Children.First().Get<PartSurfaces>()!.Colors : [];

    public EditTools Tools => EditTools.All;

    public IReadOnlyList<Pattern> Patterns => Pattern.Pictures;

    public bool Exists => !Thing.IsDestroyed && Thing.ObjectOf(Part) is { Active: true };

    public Transform Hanging => Shown;

    public Vector3 Middle => Shown.Position;

    public Quaternion Axes => Shown.Parent!.Rotation;

    public Form Form
    {
        get => new(
            Shown.Position, Shown.Rotation, Part.scale.ToVector(),
            SurfacePaint is { colorUntouched: false } paint ? ColorOf(paint.color) : null)
        {
            Pattern = Pattern.Find(SurfacePaint?.textureMap ?? ""),
        };
        // Place and turn arrive in world space and are stored relative to the parent, so the part
        // keeps its position when the parent moves. Refresh comes last, since it shows what was
        // stored.
        set
        {
            var under = Shown.Parent!;
            Part.pos = HandmadeThing.Triple.Of(under.InversePoint(value.Place));
            Part.rot = HandmadeThing.Triple.Of(Angles.FromRotation(Quaternion.Inverse(under.Rotation) * value.Turn));
            Part.scale = HandmadeThing.Triple.Of(ClampScale(value.Size));
            Paint(value.Color, value.Pattern);
            Thing.Refresh(Part);
        }
    }

    private Transform Shown => Thing.ObjectOf(Part)!.Transform;

    private HandmadeThing.Paint? SurfacePaint => Part.materials.Find(m => m.materialIndex == Surface);

    public void Settle()
    {
    }

    /// <summary>
    /// Compares the part alone, so edits of different surfaces of one part are equal.
    /// </summary>
    public bool Equals(EditedPart? other) => ReferenceEquals(other?.Part, Part);

    public override int GetHashCode() => Part.GetHashCode();

    /// <summary>Negative sizes mirror the part.</summary>
    internal static Vector3 ClampScale(Vector3 size, float most = MostScale)
    {
        // Limits the amount and keeps the sign: -25 becomes -10, and 0 becomes 0.001, so no side
        // collapses to nothing.
        return new Vector3(Nearest(size.X), Nearest(size.Y), Nearest(size.Z));

        float Nearest(float size) => MathF.CopySign(Math.Clamp(MathF.Abs(size), LeastScale, most), size);
    }

    internal static Color ColorOf(HandmadeThing.Triple color) => Color.FromParts(color.x, color.y, color.z);

    internal static HandmadeThing.Triple TripleOf(Color color) => new(color.R / 255f, color.G / 255f, color.B / 255f);

    internal static void Tidy(HandmadeThing.Part part)
    {
        part.scale = HandmadeThing.Triple.Of(ClampScale(part.scale.ToVector()));
        part.node = "";
        part.visibility = part.visibility is HandmadeThing.Part.Hidden or HandmadeThing.Part.Visible ? part.visibility : HandmadeThing.Part.Untouched;
        // Drops surface numbers out of range and keeps the first paint where several share a
        // number, as SurfacePaint also finds the first.
        part.materials = [.. part.materials.Where(static m => m.materialIndex is >= 0 and <= PartSurfaces.MostNumberedSurfaces).DistinctBy(static m => m.materialIndex)];
        foreach (var paint in part.materials)
        {
            (paint.color, paint.textureMap, paint.textureId) = (TripleOf(ColorOf(paint.color)), PathOf(Pattern.Find(paint.textureMap)), HandmadeThing.Paint.None);
        }
    }

    private static string PathOf(Pattern? pattern) => pattern is null ? HandmadeThing.Paint.None : $"textureMapLibrary/{pattern.Key}";

    private void Paint(Color? color, Pattern? pattern)
    {
        var paint = SurfacePaint;
        if (color is null && pattern is null)
        {
            // A surface with neither colour nor pattern has no entry at all, which the getter
            // reads as null for both.
            Part.materials.RemoveAll(m => m == paint);
            return;
        }

        if (paint is null)
        {
            Part.materials.Add(paint = new HandmadeThing.Paint { materialIndex = Surface });
        }

        // Set when there is only a pattern, so that the default colour stored below isn't taken
        // for black.
        paint.colorUntouched = color is null;
        paint.textureMap = PathOf(pattern);
        paint.color = color is { } chosen ? TripleOf(chosen) : default;
    }
}
