using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>Small animals that accompany players or roam the maps.</summary>
internal static class Pets
{
    private static readonly Color Coal = Color.FromHex("#4B4660");

    /// <summary>The cats that come after a whistle.</summary>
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

    public static IReadOnlyList<string> Cats { get; } = [.. CatCoats.Select(static c => "pets/" + c.Name)];

    [CatalogueFamily("pets")]
    public static void AddTo(Catalogue catalogue)
    {
        Add("CAT", new(Color.FromHex("#F0A35E"), Palette.Cream) { Tail = 0.2f, TailRise = 60f, TailTip = Palette.Cream, Paws = Palette.Cream, More = Collar(Palette.Teal) });
        foreach (var (name, fur, belly, stripes) in CatCoats)
        {
            Add(name, new(fur, belly)
            {
                Tail = 0.2f, TailRise = 60f, TailTip = stripes ?? belly, Paws = belly,
                More = stripes is { } dark ? Both(PetBodies.Stripes(dark), Collar(Palette.Teal)) : Collar(Palette.Teal),
            });
        }

        Add("DOG", new(Palette.WoodLight, Palette.White)
        {
            Ears = Ears.Hanging, EarSize = 0.95f, Snout = 0.55f, Tail = 0.12f, TailRise = 65f, Mask = Palette.Wood, Paws = Palette.White, Leg = 0.16f,
            More = Collar(Palette.Coral),
        });
        Add("BUNNY", new(Palette.White, Palette.Cream)
        {
            Ears = Ears.Long, EarSize = 1.1f, Snout = 0.1f, Leg = 0.125f, Back = 0.12f, Tail = 0.03f, TailWidth = 0.035f, Nose = Palette.BlossomDeep,
            More = Collar(Palette.Rose),
        });
        Add("FOX", new(Palette.Brick, Palette.Cream)
        {
            EarSize = 0.9f, Snout = 0.65f, Tail = 0.22f, TailWidth = 0.042f, TailRise = 20f, TailTip = Palette.Cream, Legs = Coal,
            More = Collar(Palette.Mustard),
        });
        Add("PANDA", new(Palette.White, Palette.White)
        {
            Ears = Ears.Round, EarSize = 0.62f, Mask = Coal, Legs = Coal, LegWidth = 0.036f, Girth = 0.09f, Tail = 0.03f, TailWidth = 0.024f, Head = 0.11f,
            More = Collar(Palette.LeafLight),
        });
        Add("MOUSE", new(Palette.Metal, Palette.Cream)
        {
            Ears = Ears.Round, EarSize = 1f, Snout = 0.4f, Leg = 0.1f, LegWidth = 0.018f, Back = 0.1f, Girth = 0.052f, Head = 0.08f, Neck = 0.04f, Tail = 0.2f,
            TailWidth = 0.0085f, TailRise = 30f, TailTip = Palette.Blossom, Nose = Palette.BlossomDeep, More = Collar(Palette.Sky),
        });
        Add("HAMSTER", new(Color.FromHex("#E9B872"), Palette.White)
        {
            Ears = Ears.Round, EarSize = 0.5f, Snout = 0.1f, Leg = 0.085f, LegWidth = 0.02f, Back = 0.09f, Girth = 0.07f, Head = 0.085f, Neck = 0.03f,
            Tail = 0.02f, TailWidth = 0.012f, Nose = Palette.BlossomDeep, More = Collar(Palette.Coral),
        });
        Add("LAMB", new(Palette.Cream, Palette.Blossom)
        {
            HasHooves = true, Ears = Ears.Hanging, EarSize = 0.6f, Leg = 0.15f, Girth = 0.085f, Legs = Coal, Tail = 0.04f, TailWidth = 0.026f,
            More = Both(Wool, Collar(Palette.Sky)),
        });
        Add("PIG", new(Palette.Blossom, Palette.BlossomDeep)
        {
            HasHooves = true, EarSize = 0.5f, Snout = 0.45f, Leg = 0.12f, LegWidth = 0.03f, Girth = 0.088f, Tail = 0.05f, TailWidth = 0.012f, TailRise = 70f,
            Nose = Palette.Coral, More = Collar(Palette.Teal),
        });
        Add("KOALA", new(Color.FromHex("#A9AFBF"), Palette.White)
        {
            Ears = Ears.Round, EarSize = 0.95f, Snout = 0.1f, Leg = 0.125f, LegWidth = 0.032f, Back = 0.13f, Girth = 0.078f, Head = 0.108f, Tail = 0f,
            More = Collar(Palette.LeafLight),
        });
        Add("DEER", new(Color.FromHex("#C98B57"), Palette.Cream)
        {
            Ears = Ears.Long, EarSize = 0.5f, Snout = 0.55f, Leg = 0.24f, LegWidth = 0.022f, Back = 0.18f, Neck = 0.11f, Head = 0.088f, Tail = 0.045f,
            TailWidth = 0.024f, TailTip = Palette.White, Paws = Palette.WoodDark, HasHooves = true, More = Both(Spots, Collar(Palette.Red)),
        });
        Add("DRAKE", new(Palette.Teal, Palette.Cream)
        {
            Ears = Ears.None, Snout = 0.45f, Tail = 0.2f, TailWidth = 0.026f, TailRise = 15f, HasWings = true, More = Both(Wings, Collar(Palette.Mustard)),
        });

        void Add(string name, AnimalShape shape)
        {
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

    private static Action<Plush, AnimalShape> Both(Action<Plush, AnimalShape> one, Action<Plush, AnimalShape> other) => one + other;

    private static void Wool(Plush body, AnimalShape shape)
    {
        for (int i = 0; i < 22; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float along = (i / 21f) - 0.5f;
            var at = ((shape.HipsAt + shape.ChestAt) / 2f) + new Vector3(cos * shape.Girth * 0.8f, (sin * shape.Girth * 0.62f) + (shape.Girth * 0.25f), along * shape.Back * 1.5f);
            body.Egg(along > 0f ? "Chest" : "Hips", at, new Vector3(shape.Girth * 0.4f), shape.Fur);
        }

        body.Egg("Head", shape.Face + (new Vector3(0f, 0.75f, 0.1f) * shape.Head), new Vector3(0.6f, 0.35f, 0.55f) * shape.Head, shape.Fur);
    }

    private static void Spots(Plush body, AnimalShape shape)
    {
        for (int i = 0; i < 10; i++)
        {
            float side = i % 2 == 0 ? 1f : -1f;
            var at = shape.HipsAt + new Vector3(side * shape.Girth * (0.55f + (i % 3 * 0.15f)), shape.Girth * (0.8f - (i % 3 * 0.25f)), shape.Back * i / 10f);
            body.Patch(at, new Vector3(0.014f), Palette.Cream);
        }
    }

    private static void Wings(Plush body, AnimalShape shape)
    {
        foreach (string side in (ReadOnlySpan<string>)["Right", "Left"])
        {
            var root = body.Bones.At("Wing" + side);
            float way = MathF.Sign(root.X);
            for (int i = 0; i < 3; i++)
            {
                body.On("Wing" + side, i % 2 == 0 ? Palette.Mustard : Palette.Coral)
                    .Ball(root + new Vector3(way * (0.02f + (i * 0.035f)), 0.035f + (i * 0.02f), -0.015f - (i * 0.01f)), new Vector3(0.038f, 0.062f - (i * 0.01f), 0.01f), 2);
            }

            var horn = shape.Face + (new Vector3(way * 0.45f, 0.75f, -0.1f) * shape.Head);
            body.On("Head", Palette.Mustard).Rod(horn, horn + (new Vector3(way * 0.15f, 0.42f, -0.15f) * shape.Head), shape.Head * 0.13f, 12, shape.Head * 0.05f);
        }
    }

    private static Action<Plush, AnimalShape> Collar(Color color) => (body, shape) =>
    {
        var way = Vector3.Normalize(shape.HeadAt - shape.NeckAt);
        var at = shape.HeadAt - (way * shape.Head * 0.06f);
        float radius = shape.Head * 0.63f;
        body.On("Neck", color).Rod(at - (way * shape.Head * 0.06f), at + (way * shape.Head * 0.06f), radius, 28);
        body.On("Neck", Palette.Mustard).Ball(at + (new Vector3(0f, -way.Z, way.Y) * radius), shape.Head * 0.13f, 2);
    };
}
