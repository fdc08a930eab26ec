/*
 * Builds the bodies of pets that aren't four-legged or upright animals, such as fliers, crabs,
 * shells and plants. PetBodies.Of calls Of for the kinds it doesn't list itself. Of starts from a
 * base method such as Flier or Plant, changes single values with "with", and puts the details into
 * AddDetails as actions that later get the Plush and the finished Critter. Those actions place
 * their parts from Middle, Body, FaceAt and HeadRadius of the critter, with z towards the face.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>
/// Has its own With and Brows beside those of PetBodies, because its actions take a Critter and not
/// an AnimalShape.
/// </summary>
internal static class PetCritters
{
    private static readonly Color Dark = Color.FromHex("#4B4660");

    /// <summary>
    /// The last stop for a kind: an unknown one throws here. As "with" replaces AddDetails
    /// completely, kinds that only want more details repeat those of their base: TAMPORA_T2 names
    /// Skins again, STARFISH_T2 Arms, and SHELLFISH_T3 Shells, whose count of ribs is then the one
    /// that matters. Sizes given twice, as to Plant and Petals, must be the same.
    /// </summary>
    public static IAnimalBody Of(string kind, Color a, Color b) => kind switch
    {
        "BEE" => Flier(a, b) with
        {
            Body = new(0.085f, 0.08f, 0.12f),
            Limbs = [Wing(new(0.04f, 0.07f, -0.02f), new(0.17f, 0.13f, -0.05f), 0.06f, Palette.White)],
            AddDetails = With(Rings(b), Feelers(b), Sting(b)),
        },
        "CUTE_BUTTERFLY" => Flier(a, b) with
        {
            Body = new(0.045f, 0.05f, 0.11f),
            HeadRadius = 0.075f,
            HeadOffset = new(0f, 0.05f, 0.1f),
            Limbs = [Wing(new(0.03f, 0.03f, 0.03f), new(0.24f, 0.1f, 0.05f), 0.105f, a), Wing(new(0.03f, 0.02f, -0.04f), new(0.18f, 0.06f, -0.1f), 0.075f, b)],
            AddDetails = Feelers(Dark),
        },
        "FIRE_GAZER" => Flier(a, b) with
        {
            Body = new(0.1f, 0.1f, 0.1f),
            HeadRadius = 0.12f,
            HeadOffset = new(0f, 0.01f, 0.02f),
            Limbs = [Wing(new(0.09f, 0.03f, -0.02f), new(0.2f, 0.09f, -0.06f), 0.06f, b)],
            AddDetails = Crown(b, 5),
        },
        "SHARK" => Flier(a, b) with
        {
            Body = new(0.085f, 0.085f, 0.17f),
            HeadRadius = 0.1f,
            HeadOffset = new(0f, 0.01f, 0.13f),
            Snout = 0.5f,
            Limbs = [Wing(new(0.07f, -0.02f, 0.03f), new(0.19f, -0.07f, -0.03f), 0.045f, a)],
            AddDetails = With(Fin(a), Tail(a)),
        },
        "PUFFEE" => Flier(a, b) with
        {
            Body = new(0.12f, 0.115f, 0.12f),
            HeadRadius = 0.115f,
            HeadOffset = new(0f, 0f, 0.02f),
            Limbs = [Wing(new(0.11f, 0f, 0f), new(0.19f, 0.02f, -0.03f), 0.04f, b)],
            AddDetails = With(Prickles(a.Shade(0.86f)), Tail(b)),
        },
        "CUTE_CRAB_T1" => Crab(a, b, 0.1f),
        "CUTE_CRAB_T2" => Crab(a, b, 0.115f) with { AddDetails = Dots(b) },
        "CUTE_CRAB_T3" => Crab(a, b, 0.13f) with { AddDetails = With(Dots(b), Crown(b, 5)) },
        "KRAKE" => Octopus(a, b) with { HeadRadius = 0.14f, MiddleHeight = 0.2f, HeadOffset = new(0f, 0.1f, 0f), AddDetails = With(Dots(b), Brows) },
        "OCTOPUS_T1" => Octopus(a, b),
        "OCTOPUS_T2" => Octopus(a, b) with { AddDetails = Dots(b) },
        "SHELLFISH_T1" => Shellfish(a, b, ribs: 0),
        "SHELLFISH_T2" => Shellfish(a, b, ribs: 7),
        "SHELLFISH_T3" => Shellfish(a, b, ribs: 5) with { AddDetails = With(Shells(a, 5), Pearl) },
        "STARFISH_T1" => Star(a, b),
        "STARFISH_T2" => Star(a, b) with { AddDetails = With(Arms(a), Dots(b)) },
        "TAMPORA_T1" => Drum(a, b, 0.115f),
        "TAMPORA_T2" => Drum(a, b, 0.145f) with { AddDetails = With(Skins(b, 0.145f), Crown(b, 3)) },
        "PLANTA" => Plant(a, b, 0.105f) with { AddDetails = Petals(b, 7, 0.105f) },
        "PLANTA_JUNIOR" => Plant(a, b, 0.08f) with { AddDetails = Leaves(a) },
        "PLANTA_QUEEN" => Plant(a, b, 0.125f) with { AddDetails = With(Petals(b, 9, 0.125f), Crown(Palette.Mustard, 5)) },
        "FLOWER_DRYAD" => Plant(a, b, 0.1f) with
        {
            Going = Going.Waddles,
            Limbs = [new(new(0.05f, -0.03f, 0f), new(0.06f, -0.15f, 0.01f), 0.026f, a), new(new(0.07f, 0.01f, 0f), new(0.14f, -0.04f, 0.04f), 0.02f, a)],
            AddDetails = With(Petals(b, 8, 0.1f), Leaves(a)),
        },
        "TREE" => Plant(a, a.Shade(1.2f), 0.1f) with { MiddleHeight = 0.16f, Body = new(0.075f, 0.12f, 0.075f), AddDetails = Treetop(b) },
        "TURNIPA" => Plant(a, b, 0.125f) with { MiddleHeight = 0.13f, Body = new(0.11f, 0.11f, 0.11f), HeadOffset = new(0f, 0.03f, 0.01f), AddDetails = With(Blush(b), Leaves(Palette.Leaf)) },
        _ => throw new ArgumentException($"The pet \"{kind}\" has no body"),
    };

    /// <summary>
    /// Sets only the way of moving and the height. The kinds that use it bring their own Body and
    /// Limbs.
    /// </summary>
    private static Critter Flier(Color a, Color b) => new(a, b) { Going = Going.Hovers, MiddleHeight = 0.42f };

    /// <summary>
    /// Widths and lengths grow with the size, but the heights of the limbs are fixed. The legs end
    /// 0.095 below a middle at 0.11, so the three sizes stand equally high, 0.015 above the ground,
    /// which is also the legs' thickness. The first limb is a claw that reaches up and forward.
    /// </summary>
    private static Critter Crab(Color a, Color b, float size) => new(a, b)
    {
        MiddleHeight = 0.11f,
        Body = new(size * 1.25f, size * 0.72f, size * 0.95f),
        HeadRadius = size * 0.85f,
        HeadOffset = new(0f, size * 0.35f, size * 0.3f),
        Limbs =
        [
            new(new(size, 0.01f, size * 0.5f), new(size * 1.7f, 0.07f, size * 1.15f), 0.03f, a),
            new(new(size, -0.02f, 0.02f), new(size * 1.75f, -0.095f, 0.03f), 0.015f, a),
            new(new(size, -0.02f, -0.03f), new(size * 1.7f, -0.095f, -0.04f), 0.015f, a),
            new(new(size * 0.9f, -0.02f, -0.07f), new(size * 1.5f, -0.095f, -0.1f), 0.015f, a),
        ],
    };

    /// <summary>
    /// The four arms listed spread to the front, the sides and the back, and end 0.15 below the
    /// middle.
    /// </summary>
    private static Critter Octopus(Color a, Color b) => new(a, b)
    {
        MiddleHeight = 0.17f,
        Body = new(0.085f, 0.07f, 0.085f),
        HeadRadius = 0.12f,
        HeadOffset = new(0f, 0.085f, 0f),
        Limbs =
        [
            new(new(0.04f, -0.03f, 0.06f), new(0.07f, -0.15f, 0.15f), 0.027f, a), new(new(0.06f, -0.03f, 0.025f), new(0.15f, -0.15f, 0.07f), 0.027f, a),
            new(new(0.06f, -0.03f, -0.025f), new(0.15f, -0.15f, -0.06f), 0.027f, a), new(new(0.04f, -0.03f, -0.06f), new(0.07f, -0.15f, -0.14f), 0.027f, a),
        ],
    };

    /// <summary>
    /// The second colour is for the creature inside, and the first one only for the shells.
    /// </summary>
    private static Critter Shellfish(Color a, Color b, int ribs) => new(b, b)
    {
        Going = Going.Hops,
        MiddleHeight = 0.1f,
        Body = new(0.1f, 0.05f, 0.09f),
        HeadRadius = 0.085f,
        HeadOffset = new(0f, 0.035f, 0.035f),
        AddDetails = Shells(a, ribs),
    };

    /// <summary>
    /// The body is thin along z, because Arms spreads the points in the upright plane.
    /// </summary>
    private static Critter Star(Color a, Color b) =>
        new(a, b) { Going = Going.Waddles, MiddleHeight = 0.15f, Body = new(0.09f, 0.09f, 0.05f), HeadRadius = 0.085f, HeadOffset = new(0f, 0.01f, 0.01f), AddDetails = Arms(a) };

    /// <summary>
    /// The middle is at size + 0.03 and the feet end size + 0.01 below it, so they stay 0.02 above
    /// the ground for any size.
    /// </summary>
    private static Critter Drum(Color a, Color b, float size) => new(a, b)
    {
        Going = Going.Hops,
        MiddleHeight = size + 0.03f,
        Body = new(size, size * 0.9f, size),
        HeadRadius = size * 0.86f,
        HeadOffset = new(0f, 0f, size * 0.2f),
        Limbs = [new(new(size * 0.9f, 0f, 0.02f), new(size * 1.5f, 0.05f, 0.08f), 0.018f, b), new(new(0.05f, -size * 0.8f, 0.02f), new(0.06f, -size - 0.01f, 0.04f), 0.026f, b)],
        AddDetails = Skins(b, size),
    };

    /// <summary>
    /// The head's offset contains its own radius, so its lower edge stays 0.06 above the middle: a
    /// radius of 0.08 gives 0.14, and 0.125 gives 0.185. The second colour is used for the face
    /// alone.
    /// </summary>
    private static Critter Plant(Color a, Color b, float head) => new(a, a)
    {
        Going = Going.Hops,
        MiddleHeight = 0.12f,
        Body = new(0.07f, 0.08f, 0.07f),
        HeadRadius = head,
        HeadOffset = new(0f, 0.06f + head, 0.02f),
        Face = b,
        Limbs = [new(new(0.04f, -0.05f, 0.02f), new(0.06f, -0.1f, 0.05f), 0.026f, a), new(new(0.05f, 0.01f, 0f), new(0.15f, 0.03f, 0.02f), 0.02f, a)],
    };

    /// <summary>
    /// Marks the limb as a wing, which a plain Limb isn't.
    /// </summary>
    private static Limb Wing(Vector3 from, Vector3 to, float wide, Color color) => new(from, to, wide, color) { IsWing = true };

    /// <summary>
    /// Runs the parts in the given order. An empty list throws, as Aggregate has no seed here.
    /// </summary>
    private static Action<Plush, Critter> With(params Action<Plush, Critter>[] parts) => parts.Aggregate(static (one, other) => one + other);

    private static Action<Plush, Critter> Rings(Color color) => (body, s) =>
    {
        for (int i = 0; i < 3; i++)
        {
            // The rings lie 0.1, 0.48 and 0.86 of the body's half length behind the middle, so the
            // front stays plain. At 1.2 times the body's width and height they go all the way
            // around.
            body.Patch(s.Middle + new Vector3(0f, 0f, -s.Body.Z * (0.1f + (i * 0.38f))), new Vector3(s.Body.X * 1.2f, s.Body.Y * 1.2f, s.Body.Z * 0.11f), color);
        }
    };

    private static Action<Plush, Critter> Feelers(Color color) => (body, s) =>
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            // The ball uses the same tip as the rod, so the two stay joined when the feeler's
            // length changes.
            var foot = s.FaceAt + (new Vector3(side * 0.3f, 0.78f, 0.1f) * s.HeadRadius);
            var tip = foot + (new Vector3(side * 0.25f, 0.6f, 0.2f) * s.HeadRadius);
            body.On("Top", color).Rod(foot, tip, s.HeadRadius * 0.05f, 6);
            body.On("Top", color).Ball(tip, s.HeadRadius * 0.12f, 2);
        }
    };

    /// <summary>
    /// Starts at 0.92 of the body's length, still inside, so no gap shows, and tapers to a point at
    /// 1.25.
    /// </summary>
    private static Action<Plush, Critter> Sting(Color color) => (body, s) =>
        body.On("Back", color).Rod(s.Middle - new Vector3(0f, 0f, s.Body.Z * 0.92f), s.Middle - new Vector3(0f, 0f, s.Body.Z * 1.25f), 0.016f, 8, 0.003f);

    /// <summary>
    /// Spreads the points evenly over a ring that is slightly flatter along z. The first is at the
    /// front, since sine gives x and cosine z; with 5 points the step is 72 degrees.
    /// </summary>
    private static Action<Plush, Critter> Crown(Color color, int points) => (body, s) =>
    {
        for (int i = 0; i < points; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / points);
            var foot = s.FaceAt + (new Vector3(sin * 0.5f, 0.72f, cos * 0.42f) * s.HeadRadius);
            body.On("Top", color).Rod(foot, foot + (new Vector3(sin * 0.16f, 0.46f, cos * 0.12f) * s.HeadRadius), s.HeadRadius * 0.13f, 8, s.HeadRadius * 0.02f);
        }
    };

    private static Action<Plush, Critter> Fin(Color color) => (body, s) =>
    {
        // At 0.8 of the body's height the foot is below the surface, which hides the start of the
        // fin. The tip leans back by 0.05.
        var foot = s.Middle + new Vector3(0f, s.Body.Y * 0.8f, -0.02f);
        body.On("Back", color).Rod(foot, foot + new Vector3(0f, 0.09f, -0.05f), 0.036f, 8, 0.006f);
    };

    private static Action<Plush, Critter> Tail(Color color) => (body, s) =>
    {
        var foot = s.Middle - new Vector3(0f, 0f, s.Body.Z * 0.95f);
        // The lower half of the fork is shorter: 0.056 down against 0.07 up.
        foreach (float up in (ReadOnlySpan<float>)[1f, -0.8f])
        {
            body.On("Back", color).Rod(foot, foot + new Vector3(0f, up * 0.07f, -0.07f), 0.028f, 8, 0.008f);
        }
    };

    /// <summary>
    /// Spreads 16 spines over the back and the sides with the same angle of 2.4 radians that
    /// PetBodies uses for wool.
    /// </summary>
    private static Action<Plush, Critter> Prickles(Color color) => (body, s) =>
    {
        for (int i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float y = -0.5f + (i / 12f);
            // Minus the absolute sine keeps z at 0.15 or less before normalising, so the face
            // stays free of spines. The height goes from -0.5 to 0.75.
            var way = Vector3.Normalize(new Vector3(cos, y, -MathF.Abs(sin) + 0.15f));
            // Multiplying by Body stretches the direction to the body's ellipsoid, so the spines
            // start just under the skin, at 0.95, also where the body isn't round.
            body.On("Back", color).Rod(s.Middle + (way * s.Body * 0.95f), s.Middle + (way * s.Body * 1.28f), 0.012f, 6, 0.002f);
        }
    };

    private static Action<Plush, Critter> Dots(Color color) => (body, s) =>
    {
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The height before normalising is 0.5, 0.8 or 1.1, so the dots stay on the upper half
            // of the head, and the -0.4 moves them back from the face.
            var way = Vector3.Normalize(new Vector3(cos, 0.5f + (i % 3 * 0.3f), sin - 0.4f));
            body.Patch(s.FaceAt + (way * s.HeadRadius * 1.02f), new Vector3(s.HeadRadius * (0.16f + (i % 2 * 0.07f))), color);
        }
    };

    /// <summary>
    /// The inner ends are lower than the outer ones, which makes the look grim.
    /// </summary>
    private static void Brows(Plush body, Critter s)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var at = s.FaceAt + (new Vector3(side * 0.42f, 0.34f, 0.86f) * s.HeadRadius);
            body.On("Head", Dark).Rod(at + (new Vector3(side * 0.18f, 0.08f, -0.05f) * s.HeadRadius), at - (new Vector3(side * 0.16f, 0.08f, 0f) * s.HeadRadius), s.HeadRadius * 0.045f, 6);
        }
    }

    /// <summary>
    /// Builds a lying lower shell, an upright upper one behind the head, and ribs that fan out from
    /// the hinge. The count of ribs must be 0 or at least 2, because the spread divides by one less
    /// than the count.
    /// </summary>
    private static Action<Plush, Critter> Shells(Color color, int ribs) => (body, s) =>
    {
        var hinge = s.Middle + new Vector3(0f, 0.02f, -0.08f);
        body.On("Back", color).Ball(s.Middle - new Vector3(0f, 0.045f, -0.01f), new Vector3(0.15f, 0.045f, 0.14f), 3);
        body.On("Back", color).Ball(hinge + new Vector3(0f, 0.1f, -0.02f), new Vector3(0.15f, 0.13f, 0.035f), 3);
        for (int i = 0; i < ribs; i++)
        {
            // Runs from -1 to 1; with 7 ribs, rib 3 is at 0. The middle rib is 0.215 high and the
            // outer ones 0.155, which follows the round edge of the shell.
            float way = ((i / (ribs - 1f)) - 0.5f) * 2f;
            body.On("Back", color.Shade(1.16f)).Rod(hinge, hinge + new Vector3(way * 0.125f, 0.215f - (MathF.Abs(way) * 0.06f), -0.035f), 0.01f, 6, 0.016f);
        }
    };

    /// <summary>
    /// Rests on top of the head and belongs to its bone, so it nods along.
    /// </summary>
    private static void Pearl(Plush body, Critter s) => body.On("Head", Palette.White).Ball(s.FaceAt + (new Vector3(0f, 1.05f, 0.1f) * s.HeadRadius), s.HeadRadius * 0.26f, 3);

    private static Action<Plush, Critter> Arms(Color color) => (body, s) =>
    {
        for (int i = 0; i < 5; i++)
        {
            // Steps of 72 degrees, with sine for x and cosine for y, so the first arm points
            // straight up.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            var way = new Vector3(sin, cos, 0f);
            body.Rod("Chest", s.Middle + (way * 0.05f), s.Middle + (way * 0.155f), 0.055f, 0.026f, color);
        }
    };

    /// <summary>
    /// The size must be the one given to Drum, because the skins are placed by it and not by Body.
    /// </summary>
    private static Action<Plush, Critter> Skins(Color color, float size) => (body, s) =>
    {
        foreach (float up in (ReadOnlySpan<float>)[0.82f, -0.78f])
        {
            // A rod of only 0.02 in length makes a flat disc, one near the top and one near the
            // bottom.
            body.On("Chest", color).Rod(s.Middle + new Vector3(0f, up * size, 0f), s.Middle + new Vector3(0f, (up * size) + 0.02f, 0f), size * 0.78f, 24);
        }

        for (int i = 0; i < 8; i++)
        {
            // The half step starts the ring at 22.5 degrees, so there is no stud exactly in the
            // middle of the front.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8f);
            body.On("Chest", Palette.Mustard).Ball(s.Middle + new Vector3(sin * size * 0.8f, size * 0.82f, cos * size * 0.8f), 0.012f, 1);
        }
    };

    /// <summary>
    /// The head's radius comes as a parameter and must match the one given to Plant, or the ring of
    /// petals would float or sink in.
    /// </summary>
    private static Action<Plush, Critter> Petals(Color color, int count, float head) => (body, s) =>
    {
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            // The ring is a quarter of the radius behind the face's centre, so the petals frame
            // the face without covering it.
            body.On("Top", i % 2 == 0 ? color.Shade(1.08f) : color.Shade(0.92f))
                .Ball(s.FaceAt + new Vector3(sin * head * 1.12f, cos * head * 1.05f, -head * 0.25f), new Vector3(head * 0.42f, head * 0.42f, head * 0.14f), 2);
        }
    };

    private static Action<Plush, Critter> Leaves(Color color) => (body, s) =>
    {
        for (int i = -1; i <= 1; i++)
        {
            var foot = s.FaceAt + (new Vector3(i * 0.12f, 0.82f, -0.05f) * s.HeadRadius);
            var tip = foot + (new Vector3(i * 0.6f, i == 0 ? 0.95f : 0.62f, 0f) * s.HeadRadius);
            // A leaf is two rods that meet halfway, widening from 0.08 to 0.2 and then narrowing
            // to 0.03. The shared 0.2 hides the joint.
            body.On("Top", color.Shade(1f + (i * 0.08f))).Rod(foot, (foot + tip) / 2f, s.HeadRadius * 0.08f, 8, s.HeadRadius * 0.2f);
            body.On("Top", color.Shade(1f + (i * 0.08f))).Rod((foot + tip) / 2f, tip, s.HeadRadius * 0.2f, 8, s.HeadRadius * 0.03f);
        }
    };

    private static Action<Plush, Critter> Treetop(Color color) => (body, s) =>
    {
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            // Six balls form a ring and the seventh goes on top, where the angle isn't used. The
            // measures are fixed and fit a head radius of 0.1, so adapt them if the tree's head
            // changes.
            var at = s.FaceAt + (i == 6 ? new Vector3(0f, 0.17f, 0f) : new Vector3(sin * 0.1f, 0.1f, (cos * 0.09f) - 0.02f));
            body.On("Top", color.Vary(i, 0.08f)).Ball(at, 0.075f, 3);
        }
    };

    /// <summary>
    /// Colours a cap on the crown of the head: the patch is centred 0.95 radii up and reaches about
    /// 0.55 down from there.
    /// </summary>
    private static Action<Plush, Critter> Blush(Color color) =>
        (body, s) => body.Patch(s.FaceAt + new Vector3(0f, s.HeadRadius * 0.95f, 0f), new Vector3(s.HeadRadius * 1.1f, s.HeadRadius * 0.55f, s.HeadRadius * 1.1f), color);
}
