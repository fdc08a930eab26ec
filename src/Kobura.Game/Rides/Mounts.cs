/*
 * Describes the bodies of horses and dragons and turns them into objects that can be ridden. Horse
 * and Dragon fill an AnimalShape from the coat's colours, and its AddDetails draws what a plain
 * animal lacks: mane and tail hair, or wings and crest. Build wraps a shape into an action that
 * adds the animal and then its saddles. Each drawn part is tied to a named bone, so that it moves
 * with the body.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

internal static class Mounts
{
    /// <summary>Positions of the fingers of a dragon's wing, from its root (0) to its tip (1).</summary>
    private static readonly float[] Fingers = [0f, 0.3f, 0.55f, 0.78f, 1f];

    public static AnimalShape Horse(RideCoat coat) => new(coat.Main, coat.Main)
    {
        HasHooves = true,
        LegLength = 0.95f,
        LegWidth = 0.088f,
        BackLength = 1.1f,
        BodyRadius = 0.31f,
        Neck = 0.5f,
        HeadRadius = 0.27f,
        DrawHead = (body, shape) => MountHeads.AddHorse(body, shape, coat.Second),
        Tail = 0.7f,
        TailWidth = 0.085f,
        TailRiseDegrees = -45f,
        TailTip = coat.Second,
        Legs = coat.Second,
        Paws = Palette.WoodDark,
        Softness = 0.05f,
        AddDetails = (body, shape) => AddMane(body, shape, coat.Second),
    };

    public static AnimalShape Dragon(RideCoat coat) => new(coat.Main, coat.Second)
    {
        LegLength = 0.85f,
        LegWidth = 0.2f,
        BackLength = 1.55f,
        BodyRadius = 0.52f,
        Neck = 0.9f,
        HeadRadius = 0.46f,
        DrawHead = MountHeads.AddDragon,
        Ears = Ears.None,
        Tail = 2.1f,
        TailWidth = 0.32f,
        TailEnd = 0.28f,
        TailRiseDegrees = 8f,
        Paws = coat.Second,
        HasWings = true,
        Softness = 0.085f,
        AddDetails = (body, shape) =>
        {
            AddWings(body, Color.Lerp(coat.Second, Palette.Coral, 0.55f));
            AddCrest(body, shape);
        },
    };

    /// <param name="saddles">Each saddle's distance ahead of the middle of the back, as a share of the back's length; the front saddle first.</param>
    public static Action<SceneObject> Build(AnimalShape shape, string name, params float[] saddles)
    {
        // Made once and shared by all objects that the returned action builds.
        var kind = new AnimalKind(name, shape);
        return it =>
        {
            it.Add(new Animal { Kind = kind, CanIdle = false });
            // The skeleton is there only after the Animal has been added.
            var bones = it.Get<Skeleton>()!;
            for (int i = 0; i < saddles.Length; i++)
            {
                // Starts from the middle between hips and chest, just above the back. A share of
                // 0.22 on a horse's back of 1.1 m puts the saddle 0.24 m ahead.
                var at = ((shape.HipsAt + shape.ChestAt) / 2f) + new Vector3(0f, shape.BodyRadius * 1.02f, saddles[i] * shape.BackLength);
                // A saddle ahead of the middle follows the chest, others the hips, so a rider
                // moves with that part of the back. The index makes the first saddle number 0.
                Saddle.AddTo(it, at, i).Transform.SetParent(bones[saddles[i] > 0f ? "Chest" : "Hips"]!);
            }
        };
    }

    private static void AddMane(Plush body, AnimalShape shape, Color color)
    {
        const int Locks = 9;
        var (foot, top) = (shape.NeckAt - new Vector3(0f, -0.04f, shape.BodyRadius * 0.62f), shape.HeadCenter + (new Vector3(0f, 0.75f, -0.4f) * shape.HeadRadius));
        // Includes both ends, so there are ten locks, from the foot of the neck to the top of the
        // head.
        for (int i = 0; i <= Locks; i++)
        {
            var root = Vector3.Lerp(foot, top, i / (float)Locks);
            // The locks fall to the right and left in turn.
            float side = i % 2 == 0 ? 1f : -1f;
            // Locks 0 to 5 bend with the neck and 6 to 9 with the head.
            string bone = i < 6 ? "Neck" : "Head";
            body.Egg(bone, root, new Vector3(0.26f, 0.36f, 0.36f) * shape.HeadRadius, color);
            var from = root + (new Vector3(side * 0.2f, 0.12f, 0f) * shape.HeadRadius);
            MountHeads.AddLock(body, bone, from, root + (new Vector3(side * 0.78f, -0.95f, 0.05f) * shape.HeadRadius), shape.HeadRadius * 0.25f, color.Vary(i, 0.06f));
        }

        for (int i = 1; i <= 3; i++)
        {
            // Half a tail bone further on, as three bones share the tail: 0.7 / 6 = 0.12 m for the
            // horse.
            var middle = body.Bones.At("Tail" + i) + (shape.TailWay * shape.Tail / 6f);
            body.Egg("Tail" + i, middle, new Vector3(1.25f, 1.7f, 1.25f) * shape.TailWidth, color, new(-35f, 0f, 0f));
            body.Patch(middle, new Vector3(2.2f) * shape.TailWidth, color);
        }
    }

    private static void AddWings(Plush body, Color skin)
    {
        const int Steps = 6;
        foreach (string side in (ReadOnlySpan<string>)["Right", "Left"])
        {
            string bone = "Wing" + side;
            var root = body.Bones.At(bone);
            // 1 or -1 by the side of the wing's bone; it mirrors all sideways measures.
            float way = MathF.Sign(root.X);
            var (elbow, tip) = (root + new Vector3(way * 1.05f, 0.28f, 0.22f), root + new Vector3(way * 2.5f, 0.1f, -0.15f));
            body.On(bone, Palette.Mustard).Rod(root, elbow, 0.1f, 12, 0.075f);
            body.On(bone, Palette.Mustard).Rod(elbow, tip, 0.075f, 12, 0.02f);
            // Only the three inner fingers get a rod; the root and the tip need none.
            foreach (float part in Fingers[1..^1])
            {
                body.On(bone, Palette.Mustard).Rod(Ahead(part), Behind(part, 0f), 0.045f, 8, 0.015f);
            }

            var sheet = body.Sheet(bone, skin);
            for (int i = 0; i < Fingers.Length - 1; i++)
            {
                for (int step = 0; step < Steps; step++)
                {
                    // Two neighbouring cuts through the skin, each with a front, middle and back
                    // point. Four gaps between fingers with six steps each make 24 strips per
                    // wing.
                    var (one, other) = (Across(i, step / (float)Steps), Across(i, (step + 1f) / Steps));
                    for (int row = 0; row < 2; row++)
                    {
                        // Draws the skin twice, 0.012 m above and below, with normals up and down,
                        // so that it is lit properly from both sides.
                        foreach (float up in (ReadOnlySpan<float>)[1f, -1f])
                        {
                            var (lift, normal) = (new Vector3(0f, up * 0.012f, 0f), Vector3.UnitY * up);
                            sheet.Quad(
                                sheet.Corner(one[row] + lift, normal), sheet.Corner(other[row] + lift, normal),
                                sheet.Corner(other[row + 1] + lift, normal), sheet.Corner(one[row + 1] + lift, normal));
                        }
                    }
                }
            }

            // The front edge at a share of the span. 0.42 is where the elbow lies, 1.05 of 2.5 m,
            // so equal shares give equal sideways steps: 0.3 lies 0.75 m out.
            Vector3 Ahead(float part) => part < 0.42f ? Vector3.Lerp(root, elbow, part / 0.42f) : Vector3.Lerp(elbow, tip, (part - 0.42f) / 0.58f);

            // The wing is 1.25 m deep at the root and 0.12 m at the tip. A curve of 1 takes 30
            // percent off, which cuts an arc into the back edge between two fingers.
            Vector3 Behind(float part, float curve) => Ahead(part) - new Vector3(0f, 0.06f, float.Lerp(1.25f, 0.12f, part * part) * (1f - (0.3f * curve)));

            Vector3[] Across(int finger, float to)
            {
                // The curve is 0 at both fingers and 1 halfway. Neighbouring pieces of skin
                // therefore meet at the finger's rod without a gap.
                float part = float.Lerp(Fingers[finger], Fingers[finger + 1], to), curve = MathF.Sin(to * MathF.PI);
                var (ahead, behind) = (Ahead(part), Behind(part, curve));
                // The middle point rises up to 0.07 m, so the skin bulges between the fingers.
                return [ahead, ((ahead + behind) / 2f) + new Vector3(0f, 0.07f * curve, 0f), behind];
            }
        }
    }

    private static void AddCrest(Plush body, AnimalShape shape)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var horn = shape.HeadCenter + (new Vector3(side * 0.45f, 0.72f, -0.15f) * shape.HeadRadius);
            body.On("Head", Palette.Mustard).Rod(horn, horn + (new Vector3(side * 0.16f, 0.62f, -0.3f) * shape.HeadRadius), shape.HeadRadius * 0.17f, 16, shape.HeadRadius * 0.06f);
        }

        for (int i = 1; i <= 3; i++)
        {
            // Puts a heart on top of the middle of each tail bone. The tail's radius is taken at
            // 1/6, 1/2 and 5/6 of its length, so the hearts follow its taper.
            var at = body.Bones.At("Tail" + i) + new Vector3(0f, shape.TailRadius((i - 0.5f) / 3f) * 1.05f, -shape.Tail / 6f);
            Emblem.Draw(body.On("Tail" + i, Palette.Mustard), Emblem.Heart, at, 0.13f, 0.06f);
        }

        // The spike starts 2.1 * 0.3 = 0.63 m along the last bone, still inside the tail, so no
        // gap shows.
        var tip = body.Bones.At("Tail3") + (shape.TailWay * shape.Tail * 0.3f);
        body.On("Tail3", Palette.Mustard).Rod(tip, tip + (shape.TailWay * 0.42f), 0.2f, 14, 0.01f);
    }
}
