/*
 * Describes the pet animals as shapes and registers a template for each under "pets/". AddTo fills
 * the catalogue through its local Add, which wraps a shape in an AnimalKind and attaches the
 * components. Extras that the shape's measures don't cover, such as collars, wool, spots and
 * wings, are AddDetails delegates that draw on the Plush body, and Both chains two of them. Their
 * sizes mostly derive from the shape, so they fit animals of different build.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>Small animals that accompany players or roam the maps.</summary>
internal static class Pets
{
    /// <summary>
    /// Must stay above CatCoats: static fields are initialised in the order they are written, and
    /// CatCoats reads this colour.
    /// </summary>
    private static readonly Color Coal = Color.FromHex("#4B4660");

    /// <summary>
    /// A null in Stripes means a plain coat: AddTo then gives the tail tip the belly colour and
    /// adds the collar alone. The names become part of the template keys.
    /// </summary>
    private static readonly (string Name, Color Fur, Color Belly, Color? Stripes)[] CatCoats =
    [
        ("CuCat_1", Color.FromHex("#EDBE86"), Palette.Cream, Color.FromHex("#C98B57")),
        ("CuCat_2", Coal, Color.FromHex("#6A6480"), null),
        ("CuCat_3", Color.FromHex("#A4714A"), Palette.White, null),
        ("CuCat_4", Palette.White, Palette.White, null),
        ("CuCat_5", Palette.White, Color.FromHex("#D79A63"), null),
        ("CuCat_6", Palette.White, Color.FromHex("#A9AFBF"), null),
        ("CuCat_7", Color.FromHex("#8A7A70"), Color.FromHex("#D9CDBF"), Color.FromHex("#564A48")),
    ];

    /// <summary>
    /// Uses the same "pets/" prefix as Add in AddTo, so the two must change together for these keys
    /// to be found.
    /// </summary>
    public static IReadOnlyList<string> Cats { get; } = [.. CatCoats.Select(static c => "pets/" + c.Name)];

    [CatalogueFamily("pets")]
    public static void AddTo(Catalogue catalogue)
    {
        Add("CAT", new(Color.FromHex("#F0A35E"), Palette.Cream) { Tail = 0.2f, TailRiseDegrees = 60f, TailTip = Palette.Cream, Paws = Palette.Cream, AddDetails = Collar(Palette.Teal) });
        foreach (var (name, fur, belly, stripes) in CatCoats)
        {
            Add(name, new(fur, belly)
            {
                Tail = 0.2f, TailRiseDegrees = 60f, TailTip = stripes ?? belly, Paws = belly,
                AddDetails = stripes is { } dark ? Both(PetBodies.Stripes(dark), Collar(Palette.Teal)) : Collar(Palette.Teal),
            });
        }

        Add("DOG", new(Palette.WoodLight, Palette.White)
        {
            Ears = Ears.Hanging, EarSize = 0.95f, Snout = 0.55f, Tail = 0.12f, TailRiseDegrees = 65f, Mask = Palette.Wood, Paws = Palette.White, LegLength = 0.16f,
            AddDetails = Collar(Palette.Coral),
        });
        Add("BUNNY", new(Palette.White, Palette.Cream)
        {
            Ears = Ears.Long, EarSize = 1.1f, Snout = 0.1f, LegLength = 0.125f, BackLength = 0.12f, Tail = 0.03f, TailWidth = 0.035f, Nose = Palette.BlossomDeep,
            AddDetails = Collar(Palette.Rose),
        });
        Add("FOX", new(Palette.Brick, Palette.Cream)
        {
            EarSize = 0.9f, Snout = 0.65f, Tail = 0.22f, TailWidth = 0.042f, TailRiseDegrees = 20f, TailTip = Palette.Cream, Legs = Coal,
            AddDetails = Collar(Palette.Mustard),
        });
        Add("PANDA", new(Palette.White, Palette.White)
        {
            Ears = Ears.Round, EarSize = 0.62f, Mask = Coal, Legs = Coal, LegWidth = 0.036f, BodyRadius = 0.09f, Tail = 0.03f, TailWidth = 0.024f, HeadRadius = 0.11f,
            AddDetails = Collar(Palette.LeafLight),
        });
        Add("MOUSE", new(Palette.Metal, Palette.Cream)
        {
            Ears = Ears.Round, EarSize = 1f, Snout = 0.4f, LegLength = 0.1f, LegWidth = 0.018f, BackLength = 0.1f, BodyRadius = 0.052f, HeadRadius = 0.08f, Neck = 0.04f, Tail = 0.2f,
            TailWidth = 0.0085f, TailRiseDegrees = 30f, TailTip = Palette.Blossom, Nose = Palette.BlossomDeep, AddDetails = Collar(Palette.Sky),
        });
        Add("HAMSTER", new(Color.FromHex("#E9B872"), Palette.White)
        {
            Ears = Ears.Round, EarSize = 0.5f, Snout = 0.1f, LegLength = 0.085f, LegWidth = 0.02f, BackLength = 0.09f, BodyRadius = 0.07f, HeadRadius = 0.085f, Neck = 0.03f,
            Tail = 0.02f, TailWidth = 0.012f, Nose = Palette.BlossomDeep, AddDetails = Collar(Palette.Coral),
        });
        Add("LAMB", new(Palette.Cream, Palette.Blossom)
        {
            HasHooves = true, Ears = Ears.Hanging, EarSize = 0.6f, LegLength = 0.15f, BodyRadius = 0.085f, Legs = Coal, Tail = 0.04f, TailWidth = 0.026f,
            AddDetails = Both(Wool, Collar(Palette.Sky)),
        });
        Add("PIG", new(Palette.Blossom, Palette.BlossomDeep)
        {
            HasHooves = true, EarSize = 0.5f, Snout = 0.45f, LegLength = 0.12f, LegWidth = 0.03f, BodyRadius = 0.088f, Tail = 0.05f, TailWidth = 0.012f, TailRiseDegrees = 70f,
            Nose = Palette.Coral, AddDetails = Collar(Palette.Teal),
        });
        Add("KOALA", new(Color.FromHex("#A9AFBF"), Palette.White)
        {
            Ears = Ears.Round, EarSize = 0.95f, Snout = 0.1f, LegLength = 0.125f, LegWidth = 0.032f, BackLength = 0.13f, BodyRadius = 0.078f, HeadRadius = 0.108f, Tail = 0f,
            AddDetails = Collar(Palette.LeafLight),
        });
        Add("DEER", new(Color.FromHex("#C98B57"), Palette.Cream)
        {
            Ears = Ears.Long, EarSize = 0.5f, Snout = 0.55f, LegLength = 0.24f, LegWidth = 0.022f, BackLength = 0.18f, Neck = 0.11f, HeadRadius = 0.088f, Tail = 0.045f,
            TailWidth = 0.024f, TailTip = Palette.White, Paws = Palette.WoodDark, HasHooves = true, AddDetails = Both(Spots, Collar(Palette.Red)),
        });
        // HasWings and the Wings delegate belong together here: the flag makes Add attach
        // DragonFlame, while the delegate draws the wings on the bones "WingRight" and "WingLeft".
        Add("DRAKE", new(Palette.Teal, Palette.Cream)
        {
            Ears = Ears.None, Snout = 0.45f, Tail = 0.2f, TailWidth = 0.026f, TailRiseDegrees = 15f, HasWings = true, AddDetails = Both(Wings, Collar(Palette.Mustard)),
        });

        void Add(string name, AnimalShape shape)
        {
            // Made once for each template and captured by the lambda, so the animals built from
            // one template share the same kind.
            var kind = new AnimalKind(name, shape);
            catalogue.AddTemplate(
                "pets/" + name,
                it =>
                {
                    it.Add(new Animal { Kind = kind });
                    StrayAnimal.AddIfShared(it);
                    if (shape.HasWings)
                    {
                        it.Add<DragonFlame>();
                    }
                },
                isShared: true);
        }
    }

    /// <summary>
    /// Adding delegates makes one that calls both in order, first one and then other, with the same
    /// body and shape.
    /// </summary>
    private static Action<Plush, AnimalShape> Both(Action<Plush, AnimalShape> one, Action<Plush, AnimalShape> other) => one + other;

    private static void Wool(Plush body, AnimalShape shape)
    {
        for (int i = 0; i < 22; i++)
        {
            // A turn of 2.4 radians, about 137.5 degrees, from tuft to tuft winds them around the
            // body without lining them up in rows.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // Runs from -0.5 at the rear to 0.5 at the front. The 21 is the number of tufts less
            // one, so it has to follow the loop's limit.
            float along = (i / 21f) - 0.5f;
            // The ring of tufts is raised by a quarter of the body radius, so they reach from 0.37
            // radii below the middle to 0.87 above it, which leaves the belly barer than the back.
            var at = ((shape.HipsAt + shape.ChestAt) / 2f) + new Vector3(cos * shape.BodyRadius * 0.8f, (sin * shape.BodyRadius * 0.62f) + (shape.BodyRadius * 0.25f), along * shape.BackLength * 1.5f);
            // Tufts 0 to 10 hang on the hips and 11 to 21 on the chest, so the wool moves with the
            // nearer half of the body when the animal bends.
            body.Egg(along > 0f ? "Chest" : "Hips", at, new Vector3(shape.BodyRadius * 0.4f), shape.Fur);
        }

        body.Egg("Head", shape.HeadCenter + (new Vector3(0f, 0.75f, 0.1f) * shape.HeadRadius), new Vector3(0.6f, 0.35f, 0.55f) * shape.HeadRadius, shape.Fur);
    }

    private static void Spots(Plush body, AnimalShape shape)
    {
        for (int i = 0; i < 10; i++)
        {
            float side = i % 2 == 0 ? 1f : -1f;
            // Spots further out also sit lower, which keeps them close to the round flank: the
            // three steps are 0.55, 0.7 and 0.85 radii outwards at heights of 0.8, 0.55 and 0.3.
            // Spot 4, for example, is on the positive X side at 0.7 and 0.55 radii, four tenths of
            // the back's length from the hips.
            var at = shape.HipsAt + new Vector3(side * shape.BodyRadius * (0.55f + (i % 3 * 0.15f)), shape.BodyRadius * (0.8f - (i % 3 * 0.25f)), shape.BackLength * i / 10f);
            body.Patch(at, new Vector3(0.014f), Palette.Cream);
        }
    }

    private static void Wings(Plush body, AnimalShape shape)
    {
        foreach (string side in (ReadOnlySpan<string>)["Right", "Left"])
        {
            var root = body.Bones.At("Wing" + side);
            // The sign of the bone's X mirrors the offsets below, so one formula serves both
            // sides. It needs the wing bones to lie off the middle, as X = 0 would give no
            // direction.
            float way = MathF.Sign(root.X);
            for (int i = 0; i < 3; i++)
            {
                body.On("Wing" + side, i % 2 == 0 ? Palette.Mustard : Palette.Coral)
                    .Ball(root + new Vector3(way * (0.02f + (i * 0.035f)), 0.035f + (i * 0.02f), -0.015f - (i * 0.01f)), new Vector3(0.038f, 0.062f - (i * 0.01f), 0.01f), 2);
            }

            // The horns are made in the same loop to use the same mirroring, but they hang on the
            // head and scale with its radius.
            var horn = shape.HeadCenter + (new Vector3(way * 0.45f, 0.75f, -0.1f) * shape.HeadRadius);
            body.On("Head", Palette.Mustard).Rod(horn, horn + (new Vector3(way * 0.15f, 0.42f, -0.15f) * shape.HeadRadius), shape.HeadRadius * 0.13f, 12, shape.HeadRadius * 0.05f);
        }
    }

    private static Action<Plush, AnimalShape> Collar(Color color) => (body, shape) =>
    {
        var way = Vector3.Normalize(shape.HeadAt - shape.NeckAt);
        // Moved back from the head joint by half the collar's length, so that the band ends
        // exactly at HeadAt. NeckAt and HeadAt must differ, or the direction can't be normalised.
        var at = shape.HeadAt - (way * shape.HeadRadius * 0.06f);
        float radius = shape.HeadRadius * 0.63f;
        body.On("Neck", color).Rod(at - (way * shape.HeadRadius * 0.06f), at + (way * shape.HeadRadius * 0.06f), radius, 28);
        // Turning the neck's direction by a quarter in the YZ plane gives a vector at right angles
        // to it, which puts the ball on the collar's rim in front. A direction of (0, 0.8, 0.6)
        // gives (0, -0.6, 0.8), forwards and down along the slanted band.
        body.On("Neck", Palette.Mustard).Ball(at + (new Vector3(0f, -way.Z, way.Y) * radius), shape.HeadRadius * 0.13f, 2);
    };
}
