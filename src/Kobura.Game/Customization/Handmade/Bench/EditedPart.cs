using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Customization.Handmade;

/// <summary>A part of what stands on the workbench, in the player's hands.</summary>
public sealed record EditedPart(BenchThing Thing, HandmadeThing.Part Part) : IEditable
{
    private const float Least = 0.001f, Most = 10f;

    public EditTools Tools => EditTools.All;

    public IReadOnlyList<Pattern> Patterns => Pattern.Pictures;

    public bool Exists => !Thing.IsDestroyed && Thing.Shown(Part) is { Active: true };

    public Vector3 Middle => Shown.Position;

    public Quaternion Axes => Shown.Parent!.Rotation;

    public Form Form
    {
        get => new(
            Shown.Position, Shown.Rotation, Part.scale.ToVector(),
            Part.materials.Find(static m => m is { materialIndex: 0, colorUntouched: false }) is { } paint ? ColorOf(paint.color) : null)
        {
            Pattern = Pattern.Find(Part.materials.Find(static m => m.materialIndex == 0)?.textureMap ?? ""),
        };
        set
        {
            var under = Shown.Parent!;
            Part.pos = HandmadeThing.Triple.Of(under.InversePoint(value.Place));
            Part.rot = HandmadeThing.Triple.Of(Angles.FromRotation(Quaternion.Inverse(under.Rotation) * value.Turn));
            Part.scale = HandmadeThing.Triple.Of(Possible(value.Size));
            Paint(value.Color, value.Pattern);
            Thing.Refresh(Part);
        }
    }

    private Transform Shown => Thing.Shown(Part)!.Transform;

    public void Settle()
    {
    }

    /// <summary>The nearest size that a part can have; negative ones mirror it.</summary>
    internal static Vector3 Possible(Vector3 size, float most = Most)
    {
        return new Vector3(Nearest(size.X), Nearest(size.Y), Nearest(size.Z));

        float Nearest(float size) => MathF.CopySign(Math.Clamp(MathF.Abs(size), Least, most), size);
    }

    internal static Color ColorOf(HandmadeThing.Triple color) => Color.FromParts(color.x, color.y, color.z);

    internal static HandmadeThing.Triple TripleOf(Color color) => new(color.R / 255f, color.G / 255f, color.B / 255f);

    private void Paint(Color? color, Pattern? pattern)
    {
        var paint = Part.materials.Find(static m => m.materialIndex == 0);
        if (paint is null && (color is not null || pattern is not null))
        {
            Part.materials.Add(paint = new HandmadeThing.Paint());
        }

        paint?.colorUntouched = color is null;
        paint?.textureMap = pattern is null ? HandmadeThing.Paint.None : $"textureMapLibrary/{pattern.Key}";
        paint?.color = color is { } chosen ? TripleOf(chosen) : default;
    }
}
