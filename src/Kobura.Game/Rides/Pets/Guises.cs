/*
 * Registers animal templates, from wolves and deer to birds and snakes, in the catalogue under
 * pets/. AddTo describes each animal by measures and colours, and its local Add wraps that
 * description in an AnimalKind and a template. Where a shape needs more than the common body, its
 * AddDetails callback leads to the methods below, which add parts to named bones or patches to the
 * coat. They take positions from the shape, largely in multiples of its own measures, so the parts
 * move along when an animal is resized.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

internal static class Guises
{
    private static readonly Color
        Slate = Color.FromHex("#8B93A7"), Fawn = Color.FromHex("#C58A58"), Coal = Color.FromHex("#4B4660"), Lilac = Color.FromHex("#B49AE0"),
        Horn = Color.FromHex("#B79B78"), Moss = Color.FromHex("#6FA863"), Toffee = Color.FromHex("#A9714B");

    [CatalogueFamily("animals to become")]
    public static void AddTo(Catalogue catalogue)
    {
        // The four wolves share one build and differ in colour. The belly colour also paints paws,
        // tail tip, cheeks and the lower ruff.
        foreach (var (coat, fur, belly) in (ReadOnlySpan<(string, Color, Color)>)
            [
                ("WOLF", Slate, Palette.White), ("WOLF_BLUE", Palette.RoofBlue, Palette.Sky), ("WOLF_PINK", Palette.Rose, Palette.Cream),
                ("WOLF_WHITE", Color.FromHex("#DDE1EF"), Palette.White),
            ])
        {
            Add(coat, new AnimalShape(fur, belly)
            {
                LegLength = 0.27f,
                LegWidth = 0.037f,
                BackLength = 0.27f,
                BodyRadius = 0.098f,
                Neck = 0.1f,
                HeadRadius = 0.128f,
                Snout = 0.7f,
                EarSize = 0.8f,
                Tail = 0.22f,
                TailWidth = 0.044f,
                TailRiseDegrees = -38f,
                TailTip = belly,
                Paws = belly,
                Softness = 0.028f,
                AddDetails = Ruff,
            });
        }

        foreach (var (coat, fur, belly) in (ReadOnlySpan<(string, Color, Color)>)
            [("RABBIT_WHITE", Palette.White, Palette.Cream), ("RABBIT_BROWN", Toffee, Palette.Cream), ("RABBIT_BLUE", Palette.Sky, Palette.White)])
        {
            Add(coat, new AnimalShape(fur, belly)
            {
                LegLength = 0.17f,
                LegWidth = 0.036f,
                BackLength = 0.17f,
                BodyRadius = 0.094f,
                Neck = 0.06f,
                HeadRadius = 0.13f,
                Snout = 0.1f,
                Ears = Ears.Long,
                EarSize = 1.15f,
                Tail = 0.04f,
                TailWidth = 0.05f,
                TailTip = Palette.White,
                Nose = Palette.BlossomDeep,
                Softness = 0.026f,
            });
        }

        var deer = new AnimalShape(Fawn, Palette.Cream)
        {
            HasHooves = true,
            LegLength = 0.42f,
            LegWidth = 0.032f,
            BackLength = 0.33f,
            BodyRadius = 0.108f,
            Neck = 0.2f,
            HeadRadius = 0.118f,
            Snout = 0.55f,
            Ears = Ears.Long,
            EarSize = 0.55f,
            Tail = 0.08f,
            TailWidth = 0.036f,
            TailTip = Palette.White,
            Paws = Palette.WoodDark,
            Softness = 0.028f,
            AddDetails = Spots,
        };
        Add("DEER_FEMALE", deer);
        // The copy keeps the other deer's measures. Setting AddDetails replaces the callback
        // instead of adding to it, so the male has antlers but no spots.
        Add("DEER_MALE", deer with { Fur = Toffee, AddDetails = Antlers });

        var goat = new AnimalShape(Palette.White, Palette.Cream)
        {
            HasHooves = true,
            LegLength = 0.25f,
            LegWidth = 0.036f,
            BackLength = 0.26f,
            BodyRadius = 0.115f,
            Neck = 0.1f,
            HeadRadius = 0.12f,
            Snout = 0.5f,
            Ears = Ears.Hanging,
            EarSize = 0.62f,
            Tail = 0.06f,
            TailWidth = 0.03f,
            TailRiseDegrees = 60f,
            Paws = Palette.WoodDark,
            Softness = 0.028f,
            AddDetails = static (body, shape) => Horns(body, shape, 4, 0.24f),
        };
        Add("GOAT", goat);
        // Nine rings of 0.3 make horns about 2.7 head radii long, against 4 times 0.24 = 0.96 for
        // the goat. What is not named here, such as the hooves and hanging ears, comes from the
        // goat.
        Add("IBEX", goat with { Fur = Toffee, Belly = Palette.Sand, Legs = Coal, LegLength = 0.3f, EarSize = 0.4f, AddDetails = static (body, shape) => Horns(body, shape, 9, 0.3f) });
        Add("CROCODILE", new AnimalShape(Moss, Palette.Cream)
        {
            LegLength = 0.13f,
            LegWidth = 0.046f,
            BackLength = 0.42f,
            BodyRadius = 0.125f,
            Neck = 0.07f,
            HeadRadius = 0.125f,
            Snout = 1.7f,
            Ears = Ears.None,
            Tail = 0.66f,
            TailWidth = 0.036f,
            TailRiseDegrees = -9f,
            Nose = Palette.LeafDeep,
            Softness = 0.034f,
            AddDetails = Scales,
        });
        Add("FIRE_SALAMANDER", new AnimalShape(Coal, Coal)
        {
            LegLength = 0.085f,
            LegWidth = 0.026f,
            BackLength = 0.24f,
            BodyRadius = 0.068f,
            Neck = 0.04f,
            HeadRadius = 0.095f,
            Snout = 0.2f,
            Ears = Ears.None,
            Tail = 0.36f,
            TailWidth = 0.034f,
            TailRiseDegrees = -6f,
            Nose = Palette.Mustard,
            EyeRing = Palette.Mustard,
            Softness = 0.02f,
            AddDetails = Flames,
        });

        // The third value is handed over as the belly colour, which Wings uses for the feathers.
        foreach (var (coat, fur, wing) in (ReadOnlySpan<(string, Color, Color)>)
            [("CHICKEN_WHITE", Palette.White, Palette.Cream), ("CHICKEN_BROWN", Toffee, Fawn), ("CHICKEN_BLACK", Coal, Slate)])
        {
            // The white eye ring goes to the one chicken with Coal fur; the others get null.
            // AddDetails holds a lambda here because both wings and comb are wanted.
            Add(coat, new AnimalShape(fur, wing)
            {
                LegLength = 0.2f,
                LegWidth = 0.018f,
                BackLength = 0.09f,
                BodyRadius = 0.112f,
                Neck = 0.12f,
                HeadRadius = 0.082f,
                Snout = 0f,
                Ears = Ears.None,
                Beak = Palette.Mustard,
                Tail = 0.13f,
                TailWidth = 0.05f,
                TailRiseDegrees = 52f,
                Legs = Palette.Mustard,
                Softness = 0.024f,
                EyeRing = fur == Coal ? Palette.White : null,
                AddDetails = static (body, shape) =>
                {
                    Wings(body, shape);
                    Comb(body, shape);
                },
            });
        }

        // Fur and belly are both white, so the shaded third feather in Wings is what sets the wing
        // off in colour.
        Add("GOOSE", new AnimalShape(Palette.White, Palette.White)
        {
            LegLength = 0.22f,
            LegWidth = 0.023f,
            BackLength = 0.16f,
            BodyRadius = 0.118f,
            Neck = 0.27f,
            HeadRadius = 0.082f,
            Snout = 0.6f,
            Ears = Ears.None,
            Beak = Palette.Coral,
            Tail = 0.1f,
            TailWidth = 0.045f,
            TailRiseDegrees = 22f,
            Legs = Palette.Coral,
            Softness = 0.024f,
            AddDetails = Wings,
        });
        // Snakes, scorpions and the snail have body types of their own. Add takes an IAnimalBody,
        // so they register just as the other animals do.
        Add("VIPER", new Snake(new(Slate, Palette.Cream), Coal));
        Add("VIPER_GREEN", new Snake(new(Moss, Palette.Cream), Palette.LeafDeep));
        Add("VIPER_PURPLE", new Snake(new(Lilac, Palette.Cream), Palette.RoofBlue));
        Add("SCORPION", new Scorpion(new(Fawn, Palette.Sand)));
        Add("SCORPION_BLACK", new Scorpion(new(Coal, Slate) { EyeRing = Palette.White }));
        Add("SNAIL", new Snail(new(Palette.Sand, Palette.Cream)));

        void Add(string name, IAnimalBody body)
        {
            // Made once per name and captured by the callback, so objects built from one template
            // refer to the same AnimalKind.
            var kind = new AnimalKind(name, body);
            catalogue.AddTemplate(
                "pets/" + name,
                it =>
                {
                    it.Add(new Animal { Kind = kind });
                    StrayAnimal.AddIfShared(it);
                },
                isShared: true);
        }
    }

    private static void Ruff(Plush body, AnimalShape shape)
    {
        for (int i = 0; i < 9; i++)
        {
            // Nine tufts stand 40 degrees apart, starting at the side and going up first. Numbers
            // 0 to 4 (0 to 160 degrees) lie in the upper half and take the fur colour; 5 to 8 (200
            // to 320 degrees) lie below and take the belly colour. A new count needs a new range
            // in that test as well.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9f);
            body.Egg(
                "Neck", shape.NeckAt + (new Vector3(cos * 0.72f, sin * 0.6f, 0.25f) * shape.BodyRadius),
                new Vector3(0.5f) * shape.BodyRadius, i is > 4 and < 9 ? shape.Belly : shape.Fur);
        }

        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            body.Egg(
                "Head", shape.HeadCenter + (new Vector3(side * 0.85f, -0.3f, 0.1f) * shape.HeadRadius),
                new Vector3(0.42f, 0.32f, 0.3f) * shape.HeadRadius, shape.Belly, new(0f, 0f, side * -28f));
        }
    }

    private static void Spots(Plush body, AnimalShape shape)
    {
        for (int i = 0; i < 16; i++)
        {
            float side = i % 2 == 0 ? 1f : -1f;
            // The remainder of 3 moves a spot outwards and down together, from 0.55 out and 0.85
            // up to 0.85 out and 0.35 up in body radii, so it follows the round flank. The last
            // term spreads the 16 spots from -0.1 to 0.9 of the back's length.
            var at = shape.HipsAt + new Vector3(side * shape.BodyRadius * (0.55f + (i % 3 * 0.15f)), shape.BodyRadius * (0.85f - (i % 3 * 0.25f)), shape.BackLength * ((i / 15f) - 0.1f));
            body.Patch(at, new Vector3(0.022f), Palette.Cream);
        }
    }

    private static void Antlers(Plush body, AnimalShape shape)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var at = shape.HeadCenter + (new Vector3(side * 0.32f, 0.78f, -0.1f) * shape.HeadRadius);
            for (int i = 0; i < 4; i++)
            {
                // Each piece starts where the last one ended and as thick as that end: piece 0
                // runs from 0.13 to 0.11 head radii, piece 1 from 0.11 to 0.09. The sideways step
                // shrinks from 0.62 to 0.14, so the antler spreads first and then straightens.
                var next = at + (new Vector3(side * (0.62f - (i * 0.16f)), 0.62f, -0.24f + (i * 0.1f)) * shape.HeadRadius);
                body.On("Head", Horn).Rod(at, next, (0.13f - (i * 0.02f)) * shape.HeadRadius, 8, (0.11f - (i * 0.02f)) * shape.HeadRadius);
                body.On("Head", Horn).Rod(next, next + (new Vector3(side * 0.1f, 0.4f, 0.5f) * shape.HeadRadius), 0.08f * shape.HeadRadius, 8, 0.03f * shape.HeadRadius);
                at = next;
            }
        }
    }

    private static void Horns(Plush body, AnimalShape shape, int rings, float length)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var at = shape.HeadCenter + (new Vector3(side * 0.3f, 0.76f, 0.1f) * shape.HeadRadius);
            for (int i = 0; i < rings; i++)
            {
                // Each ring leans 0.24 radians further back. Four rings end at 0.92 radians and
                // still rise; nine end at 2.12, past a right angle, so the ibex's horns curve down
                // again.
                var (sin, cos) = MathF.SinCos(0.2f + (i * 0.24f));
                var next = at + (new Vector3(side * 0.1f, cos, -sin) * (length * shape.HeadRadius));
                // Dividing by rings spreads the taper over short and long horns alike. The
                // alternating shade makes the rings visible.
                body.On("Head", i % 2 == 0 ? Horn : Horn.Shade(0.85f)).Rod(at, next, (0.19f - (i * 0.14f / rings)) * shape.HeadRadius, 10, (0.17f - (i * 0.14f / rings)) * shape.HeadRadius);
                at = next;
            }
        }

        // The beard depends on neither rings nor length, so goat and ibex get the same one in
        // their own belly colour.
        var chin = shape.HeadCenter + (new Vector3(0f, -0.55f, 0.75f) * shape.HeadRadius);
        body.On("Head", shape.Belly).Rod(chin, chin + (new Vector3(0f, -0.6f, 0.06f) * shape.HeadRadius), 0.16f * shape.HeadRadius, 10, 0.03f * shape.HeadRadius);
    }

    private static void Scales(Plush body, AnimalShape shape)
    {
        var green = Palette.LeafDeep;
        body.Egg("Tail1", body.Bones.At("Tail1"), new(shape.BodyRadius * 0.72f, shape.BodyRadius * 0.7f, shape.Tail * 0.2f), shape.Fur);
        body.Egg("Tail2", body.Bones.At("Tail2"), new(shape.BodyRadius * 0.5f, shape.BodyRadius * 0.52f, shape.Tail * 0.2f), shape.Fur);

        body.Egg("Head", shape.HeadCenter + (new Vector3(0f, -0.2f, 1.25f) * shape.HeadRadius), new Vector3(0.56f, 0.19f, 1.2f) * shape.HeadRadius, shape.Fur);
        for (int i = 0; i < 8; i++)
        {
            foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
            {
                // The row starts a little behind the hips and ends just past BackLength. The rear
                // four pairs belong to Hips and the front four to Chest, so each moves with the
                // bone near it.
                var foot = shape.HipsAt + new Vector3(side * shape.BodyRadius * 0.34f, shape.BodyRadius * 0.86f, shape.BackLength * ((i / 6f) - 0.12f));
                body.On(i < 4 ? "Hips" : "Chest", green).Rod(foot, foot + new Vector3(0f, 0.045f, -0.01f), 0.03f, 8, 0.004f);
            }
        }

        for (int i = 1; i <= 3; i++)
        {
            // The bone names count from 1. Tail / 6, here 0.11, shifts the scale along the tail
            // from its bone, and TailWidth lifts it towards the surface.
            var foot = body.Bones.At("Tail" + i) + (shape.TailWay * (shape.Tail / 6f)) + new Vector3(0f, shape.TailWidth * 0.9f, 0f);
            body.On("Tail" + i, green).Rod(foot, foot + new Vector3(0f, 0.045f, -0.01f), 0.026f, 8, 0.004f);
        }

        for (int i = 0; i < 5; i++)
        {
            foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
            {
                // The teeth move inwards from 0.5 to 0.36 head radii as they go forward from 0.9
                // to 1.7, which suits a narrowing snout.
                var at = shape.HeadCenter + (new Vector3(side * (0.5f - (i * 0.035f)), -0.3f, 0.9f + (i * 0.2f)) * shape.HeadRadius);
                body.On("Head", Palette.White).Rod(at, at - new Vector3(0f, 0.02f, 0f), 0.01f, 6, 0.002f);
            }
        }
    }

    private static void Flames(Plush body, AnimalShape shape)
    {
        for (int i = 0; i < 11; i++)
        {
            float side = i % 2 == 0 ? 1f : -1f;
            // Patches swap sides as they run along the back. Those at 0, 3, 6 and 9 are coral, the
            // other seven mustard.
            var at = shape.HipsAt + new Vector3(side * shape.BodyRadius * 0.55f, shape.BodyRadius * 0.8f, (shape.BackLength * i / 9f) - 0.02f);
            body.Patch(at, new Vector3(0.026f, 0.03f, 0.034f), i % 3 == 0 ? Palette.Coral : Palette.Mustard);
        }

        for (int i = 1; i <= 3; i++)
        {
            // The 0.06 is a fixed distance, equal to a sixth of the salamander's tail of 0.36. It
            // does not follow a change of Tail.
            body.Patch(body.Bones.At("Tail" + i) + (shape.TailWay * 0.06f) + new Vector3(0f, shape.TailWidth, 0f), new Vector3(0.024f, 0.03f, 0.03f), Palette.Mustard);
        }

        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            body.Patch(shape.HeadCenter + (new Vector3(side * 0.5f, 0.75f, 0f) * shape.HeadRadius), new Vector3(0.03f), Palette.Mustard);
        }
    }

    private static void Wings(Plush body, AnimalShape shape)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            // The body must have both bones. Putting the feathers on them lets each wing move as
            // one piece.
            string bone = side > 0f ? "WingRight" : "WingLeft";
            var root = body.Bones.At(bone);
            for (int i = 0; i < 3; i++)
            {
                // From feather 0 to 2 the middle sinks from 0.5 to 0.74 body radii below the bone
                // and slides from 0.2 in front of it to 0.7 behind, so the feathers fan out
                // backwards.
                var at = root + new Vector3(side * shape.BodyRadius * 0.42f, -shape.BodyRadius * (0.5f + (i * 0.12f)), -shape.BodyRadius * ((i * 0.45f) - 0.2f));
                body.On(bone, i == 2 ? shape.Belly.Shade(0.9f) : shape.Belly).Ball(at, new Vector3(0.16f, 0.5f - (i * 0.08f), 0.6f) * shape.BodyRadius, 3);
            }
        }
    }

    private static void Comb(Plush body, AnimalShape shape)
    {
        for (int i = 0; i < 3; i++)
        {
            // Three lobes run from front to back, each 0.06 head radii lower than the one before.
            body.On("Head", Palette.Red).Ball(shape.HeadCenter + (new Vector3(0f, 0.98f - (i * 0.06f), 0.42f - (i * 0.4f)) * shape.HeadRadius), new Vector3(0.1f, 0.3f, 0.22f) * shape.HeadRadius, 2);
        }

        body.On("Head", Palette.Red).Ball(shape.HeadCenter + (new Vector3(0f, -0.62f, 0.78f) * shape.HeadRadius), new Vector3(0.12f, 0.26f, 0.1f) * shape.HeadRadius, 2);
    }
}
