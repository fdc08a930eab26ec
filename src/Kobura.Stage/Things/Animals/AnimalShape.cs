/*
 * Describes an animal by a few measures and derives from them its joints, its plush body and its
 * motions. The points from hips to head build on one another, with Y up from the ground, Z forward
 * and X to the right, so one changed measure moves everything above it. Joints places the bones,
 * Make draws the parts around those same bones, and Motions picks what suits the build. Because
 * clips and body both start from Joints, their bones and resting places agree.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

internal enum Ears { None, Pointed, Round, Long, Hanging }

/// <summary>The measures of an animal, in metres, and its colours. An upright animal stands on its hind legs.</summary>
internal sealed record AnimalShape(Color Fur, Color Belly) : IAnimalBody
{
    public static readonly Color Dark = Color.FromHex("#3B3048");

    public bool IsUpright { get; init; }

    public bool HasHooves { get; init; }

    public float LegLength { get; init; } = 0.15f;

    public float LegWidth { get; init; } = 0.028f;

    /// <summary>
    /// From the hips to the chest: forward on four legs, upwards in an upright animal.
    /// </summary>
    public float BackLength { get; init; } = 0.16f;

    public float BodyRadius { get; init; } = 0.066f;

    public float Neck { get; init; } = 0.055f;

    /// <summary>Thickness of the neck's lower end, in parts of <see cref="BodyRadius"/>.</summary>
    public float NeckWidth { get; init; } = 0.72f;

    public float HeadRadius { get; init; } = 0.1f;

    /// <summary>How far the mouth stands out, in parts of <see cref="HeadRadius"/>.</summary>
    public float Snout { get; init; } = 0.25f;

    public Ears Ears { get; init; } = Ears.Pointed;

    /// <summary>In parts of <see cref="HeadRadius"/>.</summary>
    public float EarSize { get; init; } = 0.75f;

    /// <summary>
    /// Length of the tail. At 0 nothing is drawn, but the three joints still exist.
    /// </summary>
    public float Tail { get; init; } = 0.16f;

    public float TailWidth { get; init; } = 0.02f;

    /// <summary>From straight back (0) to straight up (90).</summary>
    public float TailRiseDegrees { get; init; } = 45f;

    public Color? TailTip { get; init; }

    public Color? Legs { get; init; }

    public Color? Paws { get; init; }

    /// <summary>Colour around the eyes and on the ears.</summary>
    public Color? Mask { get; init; }

    public Color Nose { get; init; } = Dark;

    /// <summary>
    /// Thickness of the tail's tip, in parts of its root. Without a value the tail gets a little thicker towards the tip, as if it were bushy.
    /// </summary>
    public float? TailEnd { get; init; }

    public Color? EyeRing { get; init; }

    public bool HasWings { get; init; }

    /// <summary>Animals with a beak are birds, with wings in place of front legs.</summary>
    public Color? Beak { get; init; }

    /// <summary>
    /// Without a value, Make takes one from the head and legs.
    /// </summary>
    public float? Softness { get; init; }

    /// <summary>
    /// Draws the whole head; a replacement must draw the face and ears too if the animal is to have
    /// them.
    /// </summary>
    public Action<Plush, AnimalShape> DrawHead { get; init; } = AnimalHead.AddTo;

    /// <summary>
    /// Runs after everything else is drawn, with the finished joints in the body.
    /// </summary>
    public Action<Plush, AnimalShape>? AddDetails { get; init; }

    public IReadOnlyList<AnimalMotion> ExtraMotions { get; init; } = [];

    /// <summary>
    /// On four legs the shoulders are 4 percent higher than the hips, and the two lie equally far
    /// before and behind the origin.
    /// </summary>
    public Vector3 ChestAt => IsUpright ? new(0f, LegLength + BackLength, 0f) : new(0f, LegLength * 1.04f, BackLength / 2f);

    public Vector3 HipsAt => IsUpright ? new(0f, LegLength, 0f) : new(0f, LegLength, -BackLength / 2f);

    public Vector3 NeckAt => ChestAt + (IsUpright ? new(0f, BodyRadius * 0.4f, 0f) : new(0f, BodyRadius * 0.45f, BodyRadius * 0.35f));

    /// <summary>
    /// The direction on four legs has a length of almost 1, so Neck is the real length of the neck
    /// while it leans forward.
    /// </summary>
    public Vector3 HeadAt => NeckAt + (IsUpright ? new(0f, Neck, 0f) : new Vector3(0f, 0.88f, 0.47f) * Neck);

    public Vector3 HeadCenter => HeadAt + (new Vector3(0f, 0.62f, IsUpright ? 0.05f : 0.3f) * HeadRadius);

    /// <summary>
    /// Each read builds a new list. An extra motion must not repeat a name of the common ones,
    /// because AnimalKind uses the names as keys.
    /// </summary>
    public IReadOnlyList<AnimalMotion> Motions => [.. AnimalMotions.Of(this), .. ExtraMotions];

    public Plush Make()
    {
        // The smaller of the two keeps thin legs from being softened away. The default measures
        // give 0.019 from the head and 0.024 from the legs, so the head decides.
        var body = new Plush(Joints()) { Softness = Softness ?? MathF.Min(HeadRadius * 0.19f, LegWidth * 0.85f) };
        AddTrunk(body);
        AddLegs(body);
        DrawHead(body, this);
        AddDetails?.Invoke(body, this);
        return body;
    }

    /// <summary>
    /// The names are a contract: AnimalRig finds hips, chest, tail, wings and limbs by them, and
    /// each clip has a track for the eyes.
    /// </summary>
    public AnimalBones Joints()
    {
        var bones = new AnimalBones();
        bones.Add("Hips", null, HipsAt);
        bones.Add("Chest", "Hips", ChestAt);
        bones.Add("Neck", "Chest", NeckAt);
        bones.Add("Head", "Neck", HeadAt);
        bones.Add("Eyes", "Head", HeadCenter + (new Vector3(0f, 0.06f, 0.8f) * HeadRadius));
        bones.AddPair("Ear", "Head", HeadCenter + (new Vector3(0.5f, 0.72f, -0.05f) * HeadRadius));
        var tail = HipsAt + (IsUpright ? new Vector3(0f, -BodyRadius * 0.2f, -BodyRadius * 0.8f) : new Vector3(0f, BodyRadius * 0.35f, -BodyRadius * 0.8f));
        for (int i = 1; i <= 3; i++)
        {
            // The joints sit at 0, 1/3 and 2/3 of the tail, each on the one before, so one turn
            // given to all three curls the tail.
            bones.Add("Tail" + i, i == 1 ? "Hips" : "Tail" + (i - 1), tail + (TailWay * (Tail * (i - 1) / 3f)));
        }

        if (HasWings || Beak is not null)
        {
            // A beak is enough to get wing joints, even if HasWings is not set.
            bones.AddPair("Wing", "Chest", ChestAt + new Vector3(BodyRadius * 0.6f, BodyRadius * 0.7f, -BodyRadius * 0.3f));
        }

        // The bend puts the knee halfway down and a little forward, on the side to which the rig
        // bends it.
        AddLimb(bones, "Hind", "Hips", HipsAt with { X = BodyRadius * 0.55f }, new(0f, -0.5f, 0.08f), LegLength);
        if (Beak is not null)
        {
            // A bird has no front limbs, and the rig skips the feet it does not find.
            return bones;
        }

        var shoulder = IsUpright ? ChestAt + new Vector3(BodyRadius * 0.8f, -BodyRadius * 0.1f, 0f) : ChestAt with { X = BodyRadius * 0.55f };
        AddLimb(bones, "Front", "Chest", shoulder, IsUpright ? new(0.22f, -0.48f, -0.04f) : new(0f, -0.5f, -0.08f), IsUpright ? LegLength * 1.1f : ChestAt.Y);
        return bones;
    }

    /// <summary>
    /// With a leg of 0.15 and a width of 0.028 this is 0.071.
    /// </summary>
    private float ToeLength => (LegWidth * 2f) + (LegLength * 0.1f);

    /// <param name="part">Place along the tail: 0 at its root, 1 at its tip.</param>
    public float TailRadius(float part) => TailWidth * (TailEnd is { } end ? float.Lerp(1f, end, part) : 0.97f + (0.21f * part));

    /// <summary>
    /// A direction of length 1, since it is made of the sine and cosine of one angle. At 45 degrees
    /// it goes as far up as back.
    /// </summary>
    public Vector3 TailWay => new(0f, MathF.Sin(TailRiseDegrees * MathF.PI / 180f), -MathF.Cos(TailRiseDegrees * MathF.PI / 180f));

    private void AddLimb(AnimalBones bones, string name, string parent, Vector3 top, Vector3 bend, float length)
    {
        // Arms hang down and outwards from the shoulder. A foot is straight below its joint, at
        // 0.7 leg widths: AddLegs raises the paw by 0.05 and gives it a half height of 0.75, so
        // its sole is exactly at 0.
        var foot = IsUpright && name == "Front" ? top + (new Vector3(0.4f, -0.92f, 0.05f) * length) : top with { Y = LegWidth * 0.7f };
        bones.AddPair(name + "1", parent, top);
        // The second and third joints hang on the joint of their own side, while the first hangs
        // on the single hips or chest.
        bones.AddPair(name + "2", name + "1", top + (bend * length), parentIsPair: true);
        bones.AddPair(name + "3", name + "2", foot, parentIsPair: true);
    }

    private void AddTrunk(Plush body)
    {
        var (hips, chest) = (HipsAt, ChestAt);
        if (IsUpright)
        {
            body.Egg("Hips", hips + new Vector3(0f, BodyRadius * 0.35f, 0f), new(BodyRadius, BodyRadius * 1.05f, BodyRadius * 0.92f), Fur);
            body.Egg("Chest", chest - new Vector3(0f, BodyRadius * 0.15f, 0f), new(BodyRadius * 0.86f, BodyRadius * 0.85f, BodyRadius * 0.78f), Fur);
            body.Patch((hips + chest) / 2f + new Vector3(0f, 0f, BodyRadius), new(BodyRadius * 0.68f, BackLength * 0.75f + (BodyRadius * 0.4f), BodyRadius * 0.7f), Belly);
        }
        else
        {
            body.Egg("Hips", hips, new(BodyRadius, BodyRadius, BodyRadius * 1.1f), Fur);
            // The trunk is split in the middle, the rear half on the hips and the front half on
            // the chest, so it bends when the chest turns.
            body.Rod("Hips", hips, (hips + chest) / 2f, BodyRadius * 0.93f, BodyRadius * 0.93f, Fur);
            body.Rod("Chest", (hips + chest) / 2f, chest, BodyRadius * 0.93f, BodyRadius * 0.95f, Fur);
            body.Egg("Chest", chest, new(BodyRadius * 0.97f, BodyRadius * 1.02f, BodyRadius * 1.02f), Fur);
            body.Patch((hips + chest) / 2f - new Vector3(0f, BodyRadius, 0f), new(BodyRadius * 0.75f, BodyRadius * 0.62f, (BackLength / 2f) + (BodyRadius * 0.9f)), Belly);
            body.Patch(chest + new Vector3(0f, 0.1f, 1.05f) * BodyRadius, new(BodyRadius * 0.6f, BodyRadius * 0.95f, BodyRadius * 0.6f), Belly);
        }

        body.Rod("Neck", NeckAt, HeadAt, BodyRadius * NeckWidth, HeadRadius * 0.55f, Fur);
        for (int i = 1; i <= 3 && Tail > 0f; i++)
        {
            var from = body.Bones.At("Tail" + i);
            // Each piece starts with the radius at which the last one ended, so the tail has no
            // steps. The tip's colour goes to the third piece alone.
            body.Rod("Tail" + i, from, from + (TailWay * (Tail / 3f)), TailRadius((i - 1) / 3f), TailRadius(i / 3f), i == 3 ? TailTip ?? Fur : Fur);
        }
    }

    private void AddLegs(Plush body)
    {
        var legs = Legs ?? Fur;
        foreach (string side in (ReadOnlySpan<string>)["Right", "Left"])
        {
            // Must match the limbs that Joints adds, because a bird has no front joints to look
            // up.
            foreach (string limb in Beak is null ? (ReadOnlySpan<string>)["Hind", "Front"] : ["Hind"])
            {
                var (top, middle, foot) = (body.Bones.At(limb + "1" + side), body.Bones.At(limb + "2" + side), body.Bones.At(limb + "3" + side));
                bool isArm = IsUpright && limb == "Front";
                // An arm has the colour of the legs along its whole length. The upper part of a
                // leg is thicker and has the colour of the fur, so it blends into the body.
                body.Rod(limb + "1" + side, top, middle, LegWidth * (isArm ? 1f : 1.25f), LegWidth, isArm ? legs : Fur);
                body.Rod(limb + "2" + side, middle, foot, LegWidth, LegWidth * 0.95f, legs);
                if (Beak is not null)
                {
                    AddToes(body, limb + "3" + side, foot, Paws ?? legs);
                    continue;
                }

                // Hooves go a little into the ground, so that they stand on it flat.
                body.Egg(limb + "3" + side, foot + (isArm ? default : new Vector3(0f, LegWidth * (HasHooves ? -0.2f : 0.05f), LegWidth * 0.4f)),
                    isArm ? new Vector3(LegWidth * 1.2f) : new Vector3(1.12f, 0.75f, 1.45f) * LegWidth, Paws ?? legs);
            }
        }
    }

    private void AddToes(Plush body, string bone, Vector3 foot, Color color)
    {
        // Lowers the start from the ankle to near the ground, so the toes lie flat.
        var heel = foot with { Y = LegWidth * 0.5f };
        // Three toes forward and one back, in parts of ToeLength. The slanted ones have a length
        // of almost 1 as well, and the rear one half of it.
        foreach (var (aside, ahead) in (ReadOnlySpan<(float, float)>)[(0f, 1f), (0.62f, 0.78f), (-0.62f, 0.78f), (0f, -0.5f)])
        {
            body.On(bone, color).Rod(heel, heel + (new Vector3(aside, 0f, ahead) * ToeLength), LegWidth * 0.62f, 8, LegWidth * 0.42f);
        }
    }
}
