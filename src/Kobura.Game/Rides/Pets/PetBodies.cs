/*
 * Builds the bodies of the pets and registers one template for each entry of PetKind.All. AddTo
 * hands an entry's kind and two colours to Of, which picks an AnimalShape with its measures or
 * passes the kind on to PetCritters. The small builder methods below return or are actions that
 * the shape holds in AddDetails; they get the Plush to add to and the finished shape, and place
 * their parts by its points and radii. In these offsets x goes to the side, y up and z towards the
 * face, and the name given to On or Egg is the bone that carries the part.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>
/// Most offsets here are multiples of HeadRadius, BodyRadius or BackLength, so changing a kind's
/// measures also moves and resizes its details. Acorn and Ridge have part sizes in fixed units,
/// which stay the same when the body grows.
/// </summary>
internal static class PetBodies
{
    /// <summary>
    /// PetCritters has its own Dark with the same value. Change both together if the brows of the
    /// two families are to keep matching.
    /// </summary>
    private static readonly Color Horn = Color.FromHex("#E9DCC0"), Dark = Color.FromHex("#4B4660");

    /// <summary>
    /// Registers the templates without building a shape. The Key names the AnimalKind, while Kind
    /// selects the shape in Of, so entries can share a shape and differ in their colours.
    /// </summary>
    [CatalogueFamily("pets to choose")]
    public static void AddTo(Catalogue catalogue)
    {
        // The lambdas capture the loop's own pet and kind, which are new variables in each pass,
        // so a template that is filled later still gets its own entry.
        foreach (var pet in PetKind.All)
        {
            // The Lazy puts off the work until a template first needs the shape and then shares
            // one AnimalKind among the copies of that pet. A kind that neither Of knows therefore
            // throws at that first use, not during registration, and the Lazy rethrows the same
            // exception on later uses.
            var kind = new Lazy<AnimalKind>(() => new AnimalKind(pet.Key, Of(pet.Kind, pet.Main, pet.Second)));
            catalogue.AddTemplate(pet.Template, it => it.Add(new Animal { Kind = kind.Value }));
        }
    }

    /// <summary>
    /// Chooses by the exact, case-sensitive kind; what isn't listed goes to PetCritters.Of, which
    /// throws if it doesn't know the kind either. Where a kind starts from Pig, Rabbit or Upright,
    /// "with" copies the shape and replaces single values. It replaces AddDetails as a whole and
    /// doesn't add to it: SCARY_RABBIT must list a Bow again beside Fangs, while RABBY_JUNIOR
    /// doesn't set AddDetails and so keeps the Bow from Rabbit.
    /// </summary>
    private static IAnimalBody Of(string kind, Color a, Color b) => kind switch
    {
        "CASH_COW" => new AnimalShape(a, Palette.Cream)
        {
            HasHooves = true,
            EarSize = 0.5f, Ears = Ears.Round, Snout = 0.6f, LegLength = 0.15f, LegWidth = 0.032f, BodyRadius = 0.09f, BackLength = 0.19f, Mask = b, Paws = b, Tail = 0.12f,
            TailWidth = 0.012f, TailTip = b, TailRiseDegrees = -50f, Nose = Palette.Rose, AddDetails = With(Spots(b), Horns(0.35f, 0.15f), Coin),
        },
        "CAT" => new AnimalShape(a, b) { Tail = 0.2f, TailRiseDegrees = 60f, TailTip = b, Paws = b, AddDetails = Bow(Palette.Teal) },
        "CUTE_PHOENIX" => new AnimalShape(a, b)
        {
            Beak = Palette.Mustard, LegLength = 0.08f, LegWidth = 0.014f, BackLength = 0.1f, BodyRadius = 0.075f, Neck = 0.05f, HeadRadius = 0.1f, Tail = 0.22f, TailWidth = 0.034f,
            TailRiseDegrees = 38f, TailTip = b, Legs = Palette.Mustard, AddDetails = With(BirdWings(b), Flame(b)),
        },
        "DOG" => new AnimalShape(a, b) { Ears = Ears.Hanging, EarSize = 0.95f, Snout = 0.55f, Tail = 0.12f, TailRiseDegrees = 65f, Paws = b, LegLength = 0.16f, AddDetails = Bow(Palette.Coral) },
        "DUCK" => new AnimalShape(a, a)
        {
            Beak = b, LegLength = 0.075f, LegWidth = 0.014f, BackLength = 0.11f, BodyRadius = 0.085f, Neck = 0.06f, HeadRadius = 0.085f, Snout = 0.3f, Tail = 0.05f,
            TailWidth = 0.034f, TailRiseDegrees = 40f, Legs = b, Paws = b, AddDetails = BirdWings(a.Shade(0.92f)),
        },
        "FIRE_PIG_T1" => Pig(a, b) with { AddDetails = With(Flame(b), Bow(Palette.Teal)) },
        "FIRE_PIG_T2" => Pig(a, b) with { BodyRadius = 0.11f, HeadRadius = 0.115f, AddDetails = With(Flame(b), Mane(b), Tusks) },
        "GOAT" => new AnimalShape(a, b)
        {
            HasHooves = true,
            Ears = Ears.Hanging, EarSize = 0.55f, Snout = 0.6f, LegLength = 0.17f, LegWidth = 0.024f, BodyRadius = 0.075f, Tail = 0.04f, TailWidth = 0.022f,
            TailRiseDegrees = 60f, Paws = Dark, AddDetails = With(Horns(0.75f, -0.45f), Beard(b)),
        },
        "GOLEM" => Upright(a, b) with { BodyRadius = 0.105f, LegWidth = 0.045f, HeadRadius = 0.095f, Ears = Ears.None, AddDetails = Stones(b) },
        "HORSE" => new AnimalShape(a, a)
        {
            HasHooves = true,
            EarSize = 0.5f, Snout = 0.9f, LegLength = 0.21f, LegWidth = 0.024f, BackLength = 0.2f, Neck = 0.1f, HeadRadius = 0.085f, Tail = 0.13f, TailWidth = 0.028f,
            TailRiseDegrees = -35f, TailTip = b, Legs = b, Paws = Palette.WoodDark, AddDetails = Mane(b),
        },
        "UNICORN" => new AnimalShape(a, a)
        {
            HasHooves = true,
            EarSize = 0.5f, Snout = 0.85f, LegLength = 0.21f, LegWidth = 0.024f, BackLength = 0.2f, Neck = 0.1f, HeadRadius = 0.09f, Tail = 0.15f, TailWidth = 0.032f,
            TailRiseDegrees = -25f, TailTip = b, Paws = b, AddDetails = With(Mane(b), OneHorn),
        },
        "LAMAA" => new AnimalShape(a, a)
        {
            HasHooves = true,
            Ears = Ears.Pointed, EarSize = 0.7f, Snout = 0.5f, LegLength = 0.17f, LegWidth = 0.028f, BodyRadius = 0.085f, Neck = 0.19f, HeadRadius = 0.08f, Tail = 0.05f,
            TailWidth = 0.03f, AddDetails = With(Wool(a), Blanket(b)),
        },
        "LUCKY_PIG" => Pig(a, a) with { AddDetails = With(Clover(b), Bow(b)) },
        "MINOTOS" =>
            Upright(a, b) with
            {
                Ears = Ears.Hanging,
                EarSize = 0.5f,
                Snout = 0.6f,
                Tail = 0.12f,
                TailWidth = 0.012f,
                TailTip = Dark,
                Paws = Dark,
                AddDetails = With(
                Horns(0.7f, 0.1f), Belt)
            },
        "RABBY" => Rabbit(a, b),
        "RABBY_JUNIOR" => Rabbit(a, b) with { LegLength = 0.09f, BackLength = 0.085f, BodyRadius = 0.055f, HeadRadius = 0.09f, LegWidth = 0.022f },
        "SCARY_RABBIT" => Rabbit(a, a) with { Mask = b, EyeRing = Palette.Red, Nose = b, AddDetails = With(Fangs, Bow(Palette.Red)) },
        "SCARY_CHICKEN" => new AnimalShape(a, a)
        {
            Beak = Palette.Mustard, LegLength = 0.1f, LegWidth = 0.014f, BackLength = 0.1f, BodyRadius = 0.088f, Neck = 0.07f, HeadRadius = 0.085f, Snout = 0.1f, Tail = 0.1f,
            TailWidth = 0.036f, TailRiseDegrees = 55f, TailTip = b, Legs = Palette.Mustard, Mask = b, AddDetails = With(BirdWings(a.Shade(0.9f)), Comb(b), Brows),
        },
        "SHEEP" => new AnimalShape(a, a)
        {
            HasHooves = true,
            Ears = Ears.Hanging, EarSize = 0.6f, LegLength = 0.15f, BodyRadius = 0.085f, Legs = b, Paws = b, Tail = 0.04f, TailWidth = 0.026f,
            AddDetails = With(Wool(a), Bow(Palette.Sky)),
        },
        "SQUIRREL" => new AnimalShape(a, b)
        {
            EarSize = 0.7f, Snout = 0.25f, LegLength = 0.1f, LegWidth = 0.022f, BackLength = 0.11f, BodyRadius = 0.058f, HeadRadius = 0.085f, Tail = 0.24f, TailWidth = 0.06f,
            TailRiseDegrees = 72f, TailTip = b, AddDetails = Acorn,
        },
        "BOAR" => Pig(a, b) with { Snout = 0.75f, Ears = Ears.Pointed, TailRiseDegrees = -20f, Paws = Dark, AddDetails = With(Tusks, Mane(a.Shade(0.7f))) },
        "BUFFALO" => new AnimalShape(a, b)
        {
            HasHooves = true,
            Ears = Ears.Hanging, EarSize = 0.5f, Snout = 0.55f, LegLength = 0.16f, LegWidth = 0.036f, BodyRadius = 0.112f, BackLength = 0.2f, Neck = 0.04f, HeadRadius = 0.115f,
            Tail = 0.11f, TailWidth = 0.012f, TailRiseDegrees = -45f, TailTip = Dark, Paws = Dark, AddDetails = With(Horns(0.75f, 0.2f), Hump(a, 1)),
        },
        "CAMEL" => new AnimalShape(a, b)
        {
            HasHooves = true,
            Ears = Ears.Round, EarSize = 0.4f, Snout = 0.7f, LegLength = 0.21f, LegWidth = 0.026f, BodyRadius = 0.088f, BackLength = 0.21f, Neck = 0.13f, HeadRadius = 0.08f,
            Tail = 0.1f, TailWidth = 0.012f, TailRiseDegrees = -50f, TailTip = b, AddDetails = With(Hump(a, 2), Blanket(Palette.Coral)),
        },
        "CROCODILE" => new AnimalShape(a, b)
        {
            Ears = Ears.None, Snout = 1.5f, LegLength = 0.07f, LegWidth = 0.026f, BodyRadius = 0.08f, BackLength = 0.21f, Neck = 0.02f, HeadRadius = 0.08f, Tail = 0.3f,
            TailWidth = 0.045f, TailRiseDegrees = 0f, AddDetails = With(Ridge(a.Shade(0.78f)), Teeth),
        },
        "FLAMINGO" => new AnimalShape(a, a)
        {
            Beak = Palette.Cream, LegLength = 0.26f, LegWidth = 0.011f, BackLength = 0.12f, BodyRadius = 0.085f, Neck = 0.2f, NeckWidth = 0.3f, HeadRadius = 0.06f, Snout = 0.6f, Tail = 0.07f,
            TailWidth = 0.036f, TailRiseDegrees = 4f, TailEnd = 0.4f, Legs = b, Paws = b, Softness = 0.017f, AddDetails = Plumage(a, b),
        },
        "GORILLA" => Upright(a, b) with { BodyRadius = 0.112f, HeadRadius = 0.1f, LegWidth = 0.042f, Ears = Ears.Round, EarSize = 0.35f, Mask = b, Tail = 0f },
        "KANGAROO" => Upright(a, b) with { Ears = Ears.Long, EarSize = 0.65f, Snout = 0.6f, LegLength = 0.15f, Tail = 0.26f, TailWidth = 0.035f, TailRiseDegrees = -18f, AddDetails = Pouch(b) },
        "MONKEY" => Upright(a, b) with { Ears = Ears.Round, EarSize = 0.6f, Mask = b, Tail = 0.26f, TailWidth = 0.016f, TailRiseDegrees = 45f },
        "OWL" => new AnimalShape(a, b)
        {
            Beak = Palette.Mustard, LegLength = 0.065f, LegWidth = 0.016f, BackLength = 0.09f, BodyRadius = 0.092f, Neck = 0.02f, HeadRadius = 0.118f, Snout = 0f, Tail = 0.07f,
            TailWidth = 0.032f, TailRiseDegrees = -30f, Legs = b, EyeRing = b, AddDetails = With(BirdWings(a.Shade(0.86f)), Tufts(a)),
        },
        "TIGER" => new AnimalShape(a, Palette.Cream)
        {
            Ears = Ears.Round, EarSize = 0.5f, Snout = 0.35f, LegLength = 0.15f, LegWidth = 0.036f, BodyRadius = 0.085f, BackLength = 0.2f, HeadRadius = 0.115f, Tail = 0.22f,
            TailWidth = 0.022f, TailTip = b, AddDetails = Stripes(b),
        },
        "TURTLE" => new AnimalShape(a, Palette.Cream)
        {
            Ears = Ears.None, Snout = 0.1f, LegLength = 0.06f, LegWidth = 0.03f, BodyRadius = 0.07f, BackLength = 0.1f, Neck = 0.08f, HeadRadius = 0.08f, Tail = 0.05f,
            TailWidth = 0.016f, TailRiseDegrees = 0f, AddDetails = Shell(b),
        },
        _ => PetCritters.Of(kind, a, b),
    };

    /// <summary>
    /// Common start of the pigs and the boar. It sets no AddDetails, so a kind gets just the
    /// details that it names itself. The nose is derived from the first colour and follows it;
    /// LUCKY_PIG passes that colour twice and uses its second one only for the clover and the bow.
    /// </summary>
    private static AnimalShape Pig(Color a, Color b) =>
        new(a, b)
        {
            HasHooves = true, EarSize = 0.5f, Snout = 0.45f, LegLength = 0.12f, LegWidth = 0.03f, BodyRadius = 0.09f, Tail = 0.05f, TailWidth = 0.012f, TailRiseDegrees = 70f,
            Nose = a.Shade(0.78f),
        };

    /// <summary>
    /// Passes the first colour for both colours of the shape, so the second shows just on the nose
    /// and the bow unless a kind uses it elsewhere, as SCARY_RABBIT does for its mask.
    /// </summary>
    private static AnimalShape Rabbit(Color a, Color b) =>
        new(a, a) { Ears = Ears.Long, EarSize = 1.1f, Snout = 0.1f, LegLength = 0.125f, BackLength = 0.12f, Tail = 0.03f, TailWidth = 0.038f, Nose = b, AddDetails = Bow(b) };

    /// <summary>
    /// Common start of the kinds that stand on two legs. Belt relies on this posture, because its
    /// band goes around a vertical axis.
    /// </summary>
    private static AnimalShape Upright(Color a, Color b) =>
        new(a, b)
        {
            IsUpright = true, LegLength = 0.11f, LegWidth = 0.032f, BackLength = 0.12f, BodyRadius = 0.082f, Neck = 0.03f, HeadRadius = 0.108f, Tail = 0.05f, TailWidth = 0.02f,
            Softness = 0.02f,
        };

    /// <summary>
    /// Joins the parts into one multicast action that runs them in the order given, so a later part
    /// is added after an earlier one. At least one part is needed: Aggregate without a seed throws
    /// on an empty list. A single part comes back as it is.
    /// </summary>
    private static Action<Plush, AnimalShape> With(params Action<Plush, AnimalShape>[] parts) => parts.Aggregate(static (one, other) => one + other);

    /// <summary>
    /// Puts the bow in front of the throat, on the neck bone, so it stays with the neck when the
    /// head turns on its own.
    /// </summary>
    private static Action<Plush, AnimalShape> Bow(Color color) => (body, s) =>
    {
        // Measured from HeadAt and not from HeadCenter as the details on the head are. With a
        // HeadRadius of 0.1 the knot sits 0.062 in front of that point and 0.005 below it.
        var at = s.HeadAt + new Vector3(0f, -s.HeadRadius * 0.05f, s.HeadRadius * 0.62f);
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            // The loops lie 0.24 radii to either side and are 0.22 wide, so they nearly meet in
            // the middle, where the knot covers the gap.
            body.On("Neck", color).Ball(at + new Vector3(side * s.HeadRadius * 0.24f, 0f, 0f), new Vector3(0.22f, 0.16f, 0.08f) * s.HeadRadius, 2);
        }

        body.On("Neck", color.Shade(0.85f)).Ball(at, s.HeadRadius * 0.1f, 2);
    };

    /// <summary>
    /// Scatters five spots around the trunk without random numbers, so the same shape gets the same
    /// pattern on every build.
    /// </summary>
    private static Action<Plush, AnimalShape> Spots(Color color) => (body, s) =>
    {
        for (int i = 0; i < 5; i++)
        {
            // A step of 2.3 radians is about 132 degrees, so neighbouring spots land on different
            // sides of the body instead of in one line.
            var (sin, cos) = MathF.SinCos(i * 2.3f);
            // Along the back the spots go from -0.56 to 0.56 of BackLength around the middle of
            // the trunk; with 0.19 for the cow that is about 0.106 each way. The remainder of i by
            // 2 makes the sizes alternate between 0.36 and 0.5 body radii.
            body.Patch(
                ((s.HipsAt + s.ChestAt) / 2f) + new Vector3(cos * s.BodyRadius, sin * s.BodyRadius * 0.8f, (i - 2f) * s.BackLength * 0.28f),
                new Vector3(s.BodyRadius * (0.36f + (i % 2 * 0.14f))), color);
        }
    };

    /// <summary>
    /// Works with two sets of patches, six across the back and three on the head, whose places come
    /// from the hips, the chest and the head of the shape.
    /// </summary>
    internal static Action<Plush, AnimalShape> Stripes(Color color) => (body, s) =>
    {
        for (int i = 0; i < 6; i++)
        {
            // Subtracting 2.5 centres the six stripes: they run from -0.6 to 0.6 of BackLength.
            // For the tiger's 0.2 this gives -0.12 to 0.12 in steps of 0.048, and each stripe's
            // size along the back is 0.01, which leaves fur between them.
            float z = (i - 2.5f) * s.BackLength * 0.24f;
            // The centre is raised by 0.75 body radii, so the stripes cover the back and the
            // flanks and leave the lower side alone.
            body.Patch(((s.HipsAt + s.ChestAt) / 2f) + new Vector3(0f, s.BodyRadius * 0.75f, z), new Vector3(s.BodyRadius * 1.1f, s.BodyRadius * 0.75f, s.BackLength * 0.05f), color);
        }

        for (int i = -1; i <= 1; i++)
        {
            // The three head stripes sit at -0.3, 0 and 0.3 radii across, high on the forehead and
            // a little to the front.
            body.Patch(s.HeadCenter + (new Vector3(i * 0.3f, 0.8f, 0.3f) * s.HeadRadius), new Vector3(0.07f, 0.3f, 0.4f) * s.HeadRadius, color);
        }
    };

    /// <param name="out_">About how far the horns reach out to the sides, in radii of the head.</param>
    /// <param name="back">How far the horns reach to the front, in radii of the head; negative to the back.</param>
    private static Action<Plush, AnimalShape> Horns(float out_, float back) => (body, s) =>
    {
        // The side is a factor for x only, so both horns get the same height and the same lean to
        // the front or back.
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            // The foot is inside the head: its offset of 0.5 and 0.7 has a length of about 0.86
            // radii. This hides the open start of the rod.
            var foot = s.HeadCenter + (new Vector3(side * 0.5f, 0.7f, 0f) * s.HeadRadius);
            // The horn is made of two straight rods that meet here. The first takes 0.6 of the
            // reach to the side and 0.4 of the lean, and the second adds 0.12 and 0.6. With 0.75
            // and -0.45 for the goat, the tip ends 0.5 + 0.45 + 0.09 = 1.04 radii to the side and
            // 0.45 to the back.
            var bend = foot + (new Vector3(side * out_ * 0.6f, 0.25f, back * 0.4f) * s.HeadRadius);
            body.On("Head", Horn).Rod(foot, bend, s.HeadRadius * 0.15f, 10, s.HeadRadius * 0.12f);
            // Starts with the radius at which the first rod ends, 0.12, so the bend shows no step.
            // Keep the two values equal.
            body.On("Head", Horn).Rod(bend, bend + (new Vector3(side * out_ * 0.12f, 0.42f, back * 0.6f) * s.HeadRadius), s.HeadRadius * 0.12f, 10, s.HeadRadius * 0.03f);
        }
    };

    /// <summary>
    /// Has the signature of a detail itself and needs no colour, so it is passed to With without a
    /// call.
    /// </summary>
    private static void OneHorn(Plush body, AnimalShape s)
    {
        // The horn starts about 0.87 radii from the centre of the head, below the surface, and
        // rises forward while it narrows from 0.14 to 0.02.
        var foot = s.HeadCenter + (new Vector3(0f, 0.8f, 0.35f) * s.HeadRadius);
        body.On("Head", Palette.Mustard).Rod(foot, foot + (new Vector3(0f, 0.95f, 0.35f) * s.HeadRadius), s.HeadRadius * 0.14f, 12, s.HeadRadius * 0.02f);
    }

    /// <summary>
    /// Hangs a coin before the throat: a very short, wide rod along z makes the disc.
    /// </summary>
    private static void Coin(Plush body, AnimalShape s)
    {
        var at = s.HeadAt + new Vector3(0f, -s.HeadRadius * 0.15f, s.HeadRadius * 0.7f);
        body.On("Neck", Palette.Mustard).Rod(at, at + new Vector3(0f, 0f, s.HeadRadius * 0.1f), s.HeadRadius * 0.26f, 20);
        // The mark's centre is on the front face of the disc, at the end of the rod. It is only
        // 0.03 radii thick, so half of that stands out; with a centre further back it would vanish
        // in the coin.
        body.On("Neck", Palette.Cream).Ball(at + new Vector3(0f, 0f, s.HeadRadius * 0.1f), new Vector3(0.1f, 0.14f, 0.03f) * s.HeadRadius, 2);
    }

    /// <summary>
    /// Three tapering tongues stand side by side on top of the head, and the pet's colour goes to
    /// the middle one.
    /// </summary>
    private static Action<Plush, AnimalShape> Flame(Color color) => (body, s) =>
    {
        var top = s.HeadCenter + (new Vector3(0f, 0.78f, -0.05f) * s.HeadRadius);
        for (int i = -1; i <= 1; i++)
        {
            var foot = top + (new Vector3(i * 0.24f, 0f, 0f) * s.HeadRadius);
            // For i = 0 the tongue is 0.75 radii high and stands straight; the outer ones are 0.45
            // high, coral, and lean outwards because i also gives the sign of their x. All three
            // lean a little to the back.
            body.On("Head", i == 0 ? color : Palette.Coral).Rod(foot, foot + (new Vector3(i * 0.12f, i == 0 ? 0.75f : 0.45f, -0.1f) * s.HeadRadius), s.HeadRadius * 0.19f, 10, s.HeadRadius * 0.02f);
        }
    };

    /// <summary>
    /// Lays overlapping eggs along a line from the base of the neck to the back of the head, then
    /// adds a forelock.
    /// </summary>
    private static Action<Plush, AnimalShape> Mane(Color color) => (body, s) =>
    {
        // The vector for the foot is subtracted, so its signs are reversed: the foot is 0.3 body
        // radii above NeckAt and 0.55 behind it.
        var (foot, top) = (s.NeckAt - new Vector3(0f, -s.BodyRadius * 0.3f, s.BodyRadius * 0.55f), s.HeadCenter + (new Vector3(0f, 0.78f, -0.45f) * s.HeadRadius));
        for (int i = 0; i <= 5; i++)
        {
            // The eggs lie at 0, 0.2, 0.4, 0.6, 0.8 and 1 of the line. The lower three belong to
            // the neck and the upper three to the head, so the mane bends with the animal instead
            // of being torn from one of them.
            body.Egg(i < 3 ? "Neck" : "Head", Vector3.Lerp(foot, top, i / 5f), new Vector3(0.26f, 0.4f, 0.36f) * s.HeadRadius, color);
        }

        body.Egg("Head", s.HeadCenter + (new Vector3(0f, 0.86f, 0.3f) * s.HeadRadius), new Vector3(0.32f, 0.22f, 0.42f) * s.HeadRadius, color, new(30f, 0f, 0f));
    };

    /// <summary>
    /// Covers the trunk with 22 eggs on a spiral and puts one more on the head as a tuft.
    /// </summary>
    private static Action<Plush, AnimalShape> Wool(Color color) => (body, s) =>
    {
        for (int i = 0; i < 22; i++)
        {
            // 2.4 radians is about 137.5 degrees, close to the golden angle, which spreads the
            // tufts evenly without visible rows.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // Goes from -0.5 for the first tuft to 0.5 for the last. Dividing by 21, one less than
            // the number of tufts, is what makes it reach both ends; change both numbers together.
            float along = (i / 21f) - 0.5f;
            // The height ranges from -0.37 to 0.87 body radii because the whole spiral is raised
            // by 0.25, so the wool is thicker on the back than on the belly.
            var at = ((s.HipsAt + s.ChestAt) / 2f) + new Vector3(cos * s.BodyRadius * 0.8f, (sin * s.BodyRadius * 0.62f) + (s.BodyRadius * 0.25f), along * s.BackLength * 1.5f);
            // Tufts 0 to 10 go to the hips and 11 to 21 to the chest, so the wool moves with the
            // nearer half of the trunk.
            body.Egg(along > 0f ? "Chest" : "Hips", at, new Vector3(s.BodyRadius * 0.4f), color);
        }

        body.Egg("Head", s.HeadCenter + (new Vector3(0f, 0.75f, 0.1f) * s.HeadRadius), new Vector3(0.6f, 0.35f, 0.55f) * s.HeadRadius, color);
    };

    /// <summary>
    /// Two patches share a centre above the middle of the trunk, the cloth and a stripe across it.
    /// </summary>
    private static Action<Plush, AnimalShape> Blanket(Color color) => (body, s) =>
    {
        var at = ((s.HipsAt + s.ChestAt) / 2f) + new Vector3(0f, s.BodyRadius * 0.55f, 0f);
        body.Patch(at, new Vector3(s.BodyRadius * 1.3f, s.BodyRadius * 0.85f, s.BackLength * 0.22f), color);
        // Comes after the cloth and is smaller along the back, 0.08 against 0.22 of BackLength, so
        // cloth remains visible on both sides of the stripe.
        body.Patch(at, new Vector3(s.BodyRadius * 1.3f, s.BodyRadius * 0.9f, s.BackLength * 0.08f), Palette.Mustard);
    };

    /// <summary>
    /// Made for one or two humps, the counts in use. The spacing is centred for two, so a higher
    /// count would need another formula.
    /// </summary>
    private static Action<Plush, AnimalShape> Hump(Color color, int count) => (body, s) =>
    {
        for (int i = 0; i < count; i++)
        {
            // A single hump sits towards the shoulders, at 0.42 of BackLength. Two sit at -0.36
            // and 0.36, which is about 0.076 each way for the camel's 0.21. The sign of z then
            // selects the bone, so each hump follows its own half of the body.
            float z = count == 1 ? s.BackLength * 0.42f : (i - 0.5f) * s.BackLength * 0.72f;
            body.Egg(
                z > 0f ? "Chest" : "Hips", ((s.HipsAt + s.ChestAt) / 2f) + new Vector3(0f, s.BodyRadius * 0.95f, z),
                new Vector3(s.BodyRadius * 0.55f, s.BodyRadius * 0.62f, s.BodyRadius * 0.6f), color);
        }
    };

    /// <summary>
    /// A rod from the chin, almost straight down, that thins from 0.15 to 0.03 radii.
    /// </summary>
    private static Action<Plush, AnimalShape> Beard(Color color) => (body, s) =>
    {
        var chin = s.HeadCenter + (new Vector3(0f, -0.5f, 0.85f) * s.HeadRadius);
        body.On("Head", color).Rod(chin, chin + (new Vector3(0f, -0.55f, -0.05f) * s.HeadRadius), s.HeadRadius * 0.15f, 8, s.HeadRadius * 0.03f);
    };

    private static void Tusks(Plush body, AnimalShape s)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            // The snout's length pushes the tusks forward, so they stay near its tip: 1.15 radii
            // for the boar's 0.75, and 1.03 for a pig's 0.45.
            var foot = s.HeadCenter + (new Vector3(side * 0.36f, -0.36f, 0.85f + (s.Snout * 0.4f)) * s.HeadRadius);
            body.On("Head", Horn).Rod(foot, foot + (new Vector3(side * 0.12f, 0.32f, 0.1f) * s.HeadRadius), s.HeadRadius * 0.07f, 8, s.HeadRadius * 0.02f);
        }
    }

    /// <summary>
    /// Four flat leaves lie around one point, which is off the middle of the head so that the
    /// clover looks tucked behind an ear.
    /// </summary>
    private static Action<Plush, AnimalShape> Clover(Color color) => (body, s) =>
    {
        var at = s.HeadCenter + (new Vector3(0.35f, 0.95f, 0.15f) * s.HeadRadius);
        for (int i = 0; i < 4; i++)
        {
            // Quarter turns put the leaves to the side, above, to the other side and below, 0.17
            // radii from the centre. As they are 0.16 in size, they touch near the middle and need
            // no stem to hold together.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2f);
            body.On("Head", color).Ball(at + (new Vector3(cos * 0.17f, sin * 0.17f, 0f) * s.HeadRadius), new Vector3(0.16f, 0.16f, 0.06f) * s.HeadRadius, 2);
        }
    };

    private static void Belt(Plush body, AnimalShape s)
    {
        // The radius of 1.02 keeps the band just outside a trunk of radius 1; at 1 or less the fur
        // would cover it. It reaches from 0.1 to 0.4 body radii above the hips.
        body.On("Hips", Palette.Coral).Rod(s.HipsAt + new Vector3(0f, s.BodyRadius * 0.1f, 0f), s.HipsAt + new Vector3(0f, s.BodyRadius * 0.4f, 0f), s.BodyRadius * 1.02f, 24);
        // The buckle's height of 0.25 is the middle of the band, so it must move with the two
        // heights above.
        body.On("Hips", Palette.Mustard).Ball(s.HipsAt + new Vector3(0f, s.BodyRadius * 0.25f, s.BodyRadius), new Vector3(0.24f, 0.2f, 0.1f) * s.BodyRadius, 2);
    }

    private static void Fangs(Plush body, AnimalShape s)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            // The fangs start 0.98 radii to the front, where the face ends, and point straight
            // down. Their place doesn't depend on Snout, so they suit a short one such as the
            // rabbit's 0.1.
            var foot = s.HeadCenter + (new Vector3(side * 0.14f, -0.42f, 0.98f) * s.HeadRadius);
            body.On("Head", Palette.White).Rod(foot, foot - (new Vector3(0f, 0.2f, 0f) * s.HeadRadius), s.HeadRadius * 0.06f, 8, s.HeadRadius * 0.015f);
        }
    }

    /// <summary>
    /// Three lobes run along the top of the head from front to back, and one more ball hangs under
    /// the beak.
    /// </summary>
    private static Action<Plush, AnimalShape> Comb(Color color) => (body, s) =>
    {
        for (int i = 0; i < 3; i++)
        {
            // The distance of i from 1 lowers the outer lobes: the heights are 0.84, 0.92 and 0.84
            // radii, at 0.3, 0.02 and -0.26 along z.
            body.On("Head", color).Ball(s.HeadCenter + (new Vector3(0f, 0.92f - (MathF.Abs(i - 1f) * 0.08f), 0.3f - (i * 0.28f)) * s.HeadRadius), new Vector3(0.09f, 0.22f, 0.17f) * s.HeadRadius, 2);
        }

        body.On("Head", color).Ball(s.HeadCenter + (new Vector3(0f, -0.55f, 0.85f) * s.HeadRadius), new Vector3(0.1f, 0.2f, 0.08f) * s.HeadRadius, 2);
    };

    private static void Brows(Plush body, AnimalShape s)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var at = s.HeadCenter + (new Vector3(side * 0.42f, 0.34f, 0.84f) * s.HeadRadius);
            // The outer end is 0.08 higher than the centre and the inner end 0.08 lower, so both
            // brows slope down towards the beak and give the angry look. Swapping the signs of y
            // would make the face look sad.
            body.On("Head", Dark).Rod(at + (new Vector3(side * 0.18f, 0.08f, -0.05f) * s.HeadRadius), at - (new Vector3(side * 0.16f, 0.08f, 0f) * s.HeadRadius), s.HeadRadius * 0.045f, 6);
        }
    }

    /// <summary>
    /// Needs the bones WingRight and WingLeft in the body. The kinds that use this or Plumage set a
    /// Beak.
    /// </summary>
    private static Action<Plush, AnimalShape> BirdWings(Color color) => (body, s) =>
    {
        foreach (string side in (ReadOnlySpan<string>)["Right", "Left"])
        {
            var root = body.Bones.At("Wing" + side);
            // The direction away from the body is read from the bone's own place, so the code
            // needn't know which side has the positive x.
            float way = MathF.Sign(root.X);
            // The egg is moved out, down and back from the joint. It is attached to the wing bone,
            // so it turns about that joint and not about its own middle.
            body.Egg(
                "Wing" + side, root + new Vector3(way * s.BodyRadius * 0.4f, -s.BodyRadius * 0.5f, -s.BackLength * 0.25f),
                new Vector3(s.BodyRadius * 0.2f, s.BodyRadius * 0.55f, s.BodyRadius * 0.8f), color);
        }
    };

    /// <summary>
    /// The flamingo's feathers: three overlapping rows on each wing, a soft transition from the
    /// neck to the chest, and the dark tip of the bill.
    /// </summary>
    private static Action<Plush, AnimalShape> Plumage(Color color, Color tips) => (body, s) =>
    {
        foreach (string side in (ReadOnlySpan<string>)["Right", "Left"])
        {
            var root = body.Bones.At("Wing" + side);
            float way = MathF.Sign(root.X);
            var middle = root + (new Vector3(way * 0.42f, -0.5f, -0.45f) * s.BodyRadius);

            for (int row = 0; row < 3; row++)
            {
                // The blend towards the tips is 0.2, 0.55 and 0.9 for the three rows, so the wing
                // darkens or lightens step by step to its end.
                var feathers = new Shapes.Draft { Color = Color.Lerp(color, tips, 0.2f + (0.35f * row)) };
                // Built around zero so that the matrix below can tilt it about its own middle.
                // Further rows are lower but longer: 0.5, 0.43 and 0.36 in height, 0.75, 0.89 and
                // 1.03 in length.
                feathers.Ball(Vector3.Zero, new Vector3(0.14f, 0.5f - (0.07f * row), 0.75f + (0.14f * row)) * s.BodyRadius, 2);
                // Subtracting moves later rows inwards, down and mostly back, by 0.34 body radii
                // per row, so they show from under the row before.
                var at = middle - (new Vector3(way * 0.07f * row, 0.05f * row, 0.34f * row) * s.BodyRadius);
                // System.Numerics applies the left matrix first: the row is tilted, then moved. In
                // the other order the tilt would swing it around the origin of the model. The yaw
                // takes the sign of the side, so the wings mirror each other.
                body.On("Wing" + side, tips).Add(feathers, Matrix4x4.CreateFromQuaternion(Angles.ToRotation(-10f, way * -8f, 0f)) * Matrix4x4.CreateTranslation(at), Color.White);
            }
        }

        body.Egg("Chest", s.NeckAt, new Vector3(0.5f, 0.6f, 0.5f) * s.BodyRadius, color);
        // 1.3 radii in front of the head's centre, which fits this kind's snout of 0.6. The value
        // isn't derived from Snout, so check it when that changes.
        var bill = s.HeadCenter + (new Vector3(0f, -0.16f, 1.3f) * s.HeadRadius);
        body.On("Head", Dark).Rod(bill, bill + (new Vector3(0f, -0.42f, 0.1f) * s.HeadRadius), s.HeadRadius * 0.16f, 10, s.HeadRadius * 0.05f);
    };

    /// <summary>
    /// Two ear-like tufts lean outwards: they go from 0.5 to 0.72 radii to the side and from 0.68
    /// to 1.06 in height.
    /// </summary>
    private static Action<Plush, AnimalShape> Tufts(Color color) => (body, s) =>
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var foot = s.HeadCenter + (new Vector3(side * 0.5f, 0.68f, 0.15f) * s.HeadRadius);
            body.On("Head", color).Rod(foot, foot + (new Vector3(side * 0.22f, 0.38f, 0f) * s.HeadRadius), s.HeadRadius * 0.17f, 8, s.HeadRadius * 0.02f);
        }
    };

    /// <summary>
    /// The nut is held before the chest, 1.15 body radii to the front, so that it clears the fur.
    /// It is on the chest bone and doesn't move with the paws.
    /// </summary>
    private static void Acorn(Plush body, AnimalShape s)
    {
        var at = s.ChestAt + new Vector3(0f, -s.BodyRadius * 0.2f, s.BodyRadius * 1.15f);
        body.On("Chest", Palette.WoodLight).Ball(at, new Vector3(0.018f, 0.024f, 0.018f), 2);
        // The cap is wider than the nut, 0.021 against 0.018, but flatter, and 0.016 higher, so it
        // overlaps the top as a rim.
        body.On("Chest", Palette.WoodDark).Ball(at + new Vector3(0f, 0.016f, 0f), new Vector3(0.021f, 0.011f, 0.021f), 2);
    }

    private static Action<Plush, AnimalShape> Ridge(Color color) => (body, s) =>
    {
        for (int i = 0; i < 6; i++)
        {
            // Six bumps go from -0.65 to 0.65 of BackLength. None of them has z = 0, so three fall
            // to the hips and three to the chest.
            float z = (i - 2.5f) * s.BackLength * 0.26f;
            body.On(z > 0f ? "Chest" : "Hips", color).Ball(((s.HipsAt + s.ChestAt) / 2f) + new Vector3(0f, s.BodyRadius * 0.95f, z), new Vector3(0.014f, 0.018f, 0.016f), 2);
        }
    };

    /// <summary>
    /// Places three teeth on each side at 1, 1.35 and 1.7 head radii to the front. That needs a
    /// long snout, such as the crocodile's 1.5, or the last ones would hang in the air.
    /// </summary>
    private static void Teeth(Plush body, AnimalShape s)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            for (int i = 0; i < 3; i++)
            {
                body.On("Head", Palette.White).Ball(s.HeadCenter + (new Vector3(side * 0.42f, -0.38f, 1f + (i * 0.35f)) * s.HeadRadius), new Vector3(0.05f, 0.08f, 0.05f) * s.HeadRadius, 1);
            }
        }
    }

    /// <summary>
    /// Sits low on the front of the trunk and belongs to the hips. The slight change of shade sets
    /// it off from a belly of the same colour.
    /// </summary>
    private static Action<Plush, AnimalShape> Pouch(Color color) => (body, s) =>
        body.Egg("Hips", s.HipsAt + new Vector3(0f, s.BodyRadius * 0.4f, s.BodyRadius * 0.72f), new Vector3(s.BodyRadius * 0.5f, s.BodyRadius * 0.42f, s.BodyRadius * 0.34f), color.Shade(0.94f));

    /// <summary>
    /// The whole shell is on the chest bone, so it stays rigid while the hips move. It is wider and
    /// longer than the trunk, 1.5 and 1.75 body radii.
    /// </summary>
    private static Action<Plush, AnimalShape> Shell(Color color) => (body, s) =>
    {
        var at = ((s.HipsAt + s.ChestAt) / 2f) + new Vector3(0f, s.BodyRadius * 0.35f, 0f);
        body.On("Chest", color).Ball(at, new Vector3(s.BodyRadius * 1.5f, s.BodyRadius * 1.15f, s.BodyRadius * 1.75f), 3);
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            // Plates 0 to 5 form a ring in steps of 60 degrees, and plate 6 goes on top, where the
            // angle isn't used.
            var way = i == 6 ? new Vector3(0f, 1.15f, 0f) : new Vector3(cos * 0.95f, 0.82f, sin * 1.1f);
            body.On("Chest", color.Shade(1.2f)).Ball(at + (way * s.BodyRadius), new Vector3(0.36f, 0.18f, 0.4f) * s.BodyRadius, 2);
        }
    };

    /// <summary>
    /// Nine stones around the trunk and a cap of moss on the head; the places depend only on i, so
    /// the result is repeatable.
    /// </summary>
    private static Action<Plush, AnimalShape> Stones(Color moss) => (body, s) =>
    {
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            // Two remainders work independently: even numbers go to the chest and odd ones to the
            // hips, while 0, 3 and 6 are moss and the others a shade of the fur. Stone 3, for
            // example, is moss on the hips. The remainder by 3 also sets the height: 0.25, 0.45 or
            // 0.65 body radii.
            body.On(i % 2 == 0 ? "Chest" : "Hips", i % 3 == 0 ? moss : s.Fur.Shade(0.85f)).Ball(
                (i % 2 == 0 ? s.ChestAt : s.HipsAt) + (new Vector3(cos * 0.9f, 0.25f + (i % 3 * 0.2f), sin * 0.85f) * s.BodyRadius),
                new Vector3(0.3f, 0.26f, 0.3f) * s.BodyRadius, 1);
        }

        body.On("Head", moss).Ball(s.HeadCenter + (new Vector3(0f, 0.9f, -0.1f) * s.HeadRadius), new Vector3(0.6f, 0.18f, 0.5f) * s.HeadRadius, 2);
    };
}
