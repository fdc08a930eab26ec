/*
 * Adds a horse, a dragon and a centipede to the catalogue, each with a collider and a seat. AddTo
 * describes each animal by an AnimalShape, whose More callback puts extra parts on the plush body:
 * mane, wings, crest, feet, feelers and saddle. Those helpers work out positions from the shape or
 * its bones and tie each part to a named bone. SaddleAt gives both the painted saddle and the seat
 * their place, so the two stay together when proportions change.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Things.Animals;

/// <summary>Animals that carry people. The seat goes with the back.</summary>
internal static class Mounts
{
    [CatalogueFamily("mounts")]
    public static void AddTo(Catalogue catalogue)
    {
        Add("HORSE_PLUS_AI", new(0.75f, 1.3f, 1.5f), new(Palette.Wood, Palette.Wood)
        {
            Leg = 0.92f,
            LegWidth = 0.085f,
            Back = 0.78f,
            Girth = 0.29f,
            Neck = 0.52f,
            Head = 0.27f,
            Snout = 1.1f,
            EarSize = 0.55f,
            Tail = 0.6f,
            TailWidth = 0.085f,
            TailRise = -45f,
            TailTip = Palette.Cream,
            Legs = Palette.Cream,
            Paws = Palette.WoodDark,
            Softness = 0.05f,
            More = static (body, shape) =>
            {
                AddMane(body, shape, Palette.Cream);
                AddSaddle(body, shape);
            },
        });
        Add("DRAGON_AI", new(1.2f, 1.5f, 1.8f), new(Palette.Teal, Palette.Cream)
        {
            Leg = 0.8f,
            LegWidth = 0.19f,
            Back = 0.75f,
            Girth = 0.5f,
            Neck = 0.55f,
            Head = 0.44f,
            Snout = 0.7f,
            Ears = Ears.None,
            Tail = 1.5f,
            TailWidth = 0.19f,
            TailRise = 8f,
            Paws = Palette.Cream,
            HasWings = true,
            Softness = 0.085f,
            More = static (body, shape) =>
            {
                // Looks up the bones WingRight and WingLeft, so it belongs with a shape that has
                // HasWings set.
                AddWings(body);
                AddCrest(body, shape);
                AddSaddle(body, shape);
            },
        });
        // The tail serves as the rest of the centipede's body: long, thick and level, with a band
        // and a pair of feet added at each of three tail bones.
        Add("CENTIPEDE_AI", new(0.8f, 0.9f, 2.6f), new(Palette.LeafLight, Palette.LeafLight)
        {
            Leg = 0.48f,
            LegWidth = 0.11f,
            Back = 0.55f,
            Girth = 0.35f,
            Neck = 0.1f,
            Head = 0.42f,
            Snout = 0.05f,
            Ears = Ears.None,
            Tail = 1.75f,
            TailWidth = 0.33f,
            TailRise = 0f,
            TailTip = Palette.Leaf,
            Paws = Palette.Coral,
            Nose = Palette.Coral,
            Softness = 0.08f,
            More = static (body, shape) =>
            {
                AddFeetAndFeelers(body, shape);
                AddSaddle(body, shape);
            },
        });

        // The kind is made once per name, outside the callback, so the animals built from one
        // template share it.
        void Add(string name, Vector3 room, AnimalShape shape)
        {
            var kind = new AnimalKind(name, shape);
            catalogue.AddTemplate("Car Items/" + name, it =>
            {
                it.Add(new Animal { Kind = kind, IsIdle = false });
                // The centre is raised by half the height so that the box stands on the ground:
                // the horse's 1.3 gives a centre at 0.65 and a box from 0 to 1.3.
                it.Add<BoxCollider>(c => (c.Center, c.Size) = (new(0f, room.Y / 2f, 0f), room));
                // Sits a tenth of the girth above the saddle point. For the horse that is 1.07 *
                // 0.29, about 0.31 above the middle between hips and chest.
                var seat = it.AddChild("Seat", SaddleAt(shape) + new Vector3(0f, shape.Girth * 0.1f, 0f));
                seat.Add<Seat>();
                // The seat is placed in the animal's own space first and then hung on the chest
                // bone, so the rider moves with the back. The skeleton and its Chest bone must
                // exist by now.
                seat.Transform.SetParent(it.Get<Skeleton>()!["Chest"]!);
            });
        }
    }

    private static Vector3 SaddleAt(AnimalShape shape) => ((shape.HipsAt + shape.ChestAt) / 2f) + new Vector3(0f, shape.Girth * 0.97f, 0f);

    private static void AddSaddle(Plush body, AnimalShape shape)
    {
        // Sizes are fractions of the girth, so one saddle fits all three animals. The pad comes
        // first, then the raised rear edge at negative Z and the small knob in front.
        var (at, size) = (SaddleAt(shape), shape.Girth);
        body.On("Chest", Palette.Coral).Ball(at - new Vector3(0f, size * 0.12f, 0f), new Vector3(size * 0.8f, size * 0.22f, size * 0.75f), 3);
        body.On("Chest", Palette.Mustard).Ball(at + new Vector3(0f, size * 0.1f, -size * 0.68f), new Vector3(size * 0.55f, size * 0.26f, size * 0.14f), 3);
        body.On("Chest", Palette.Mustard).Ball(at + new Vector3(0f, size * 0.08f, size * 0.62f), new Vector3(size * 0.14f, size * 0.22f, size * 0.12f), 2);
    }

    private static void AddMane(Plush body, AnimalShape shape, Color color)
    {
        // The mane runs from behind the neck to a point above and behind the face.
        var (foot, top) = (shape.NeckAt - new Vector3(0f, 0f, shape.Girth * 0.62f), shape.Face + (new Vector3(0f, 0.75f, -0.55f) * shape.Head));
        for (int i = 0; i <= 6; i++)
        {
            var at = Vector3.Lerp(foot, top, i / 6f);
            // Seven tufts, with i / 6 going from 0 to 1. The first four follow the neck and the
            // last three the head, so the mane bends with the animal.
            body.Egg(i < 4 ? "Neck" : "Head", at, new Vector3(0.3f, 0.5f, 0.42f) * shape.Head, color);
        }

        body.Egg("Head", shape.Face + (new Vector3(0f, 0.82f, 0.32f) * shape.Head), new Vector3(0.34f, 0.24f, 0.5f) * shape.Head, color, new(35f, 0f, 0f));
        for (int i = 1; i <= 3; i++)
        {
            // Tail / 6 is half of a third of the tail, which moves each tuft from its bone towards
            // the middle of that stretch: 0.1 for the horse.
            body.Egg("Tail" + i, body.Bones.At("Tail" + i) + (shape.TailWay * shape.Tail / 6f), new Vector3(1.25f, 1.7f, 1.25f) * shape.TailWidth, color, new(-35f, 0f, 0f));
        }
    }

    private static void AddWings(Plush body)
    {
        foreach (string side in (ReadOnlySpan<string>)["Right", "Left"])
        {
            var root = body.Bones.At("Wing" + side);
            // The side comes from where the bone lies, so the feathers spread away from the body
            // on both sides.
            float way = MathF.Sign(root.X);
            for (int i = 0; i < 5; i++)
            {
                // From the first feather to the fifth, the offset outwards grows from 0.12 to 1.0
                // and the rise from 0.2 to 0.64, while the feather's own height shrinks from 0.4
                // to 0.2.
                body.On("Wing" + side, i % 2 == 0 ? Palette.Mustard : Palette.Coral)
                    .Ball(root + new Vector3(way * (0.12f + (i * 0.22f)), 0.2f + (i * 0.11f), -0.1f - (i * 0.06f)), new Vector3(0.25f, 0.4f - (i * 0.05f), 0.06f), 3);
            }
        }
    }

    private static void AddCrest(Plush body, AnimalShape shape)
    {
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var horn = shape.Face + (new Vector3(side * 0.45f, 0.72f, -0.15f) * shape.Head);
            body.On("Head", Palette.Mustard).Rod(horn, horn + (new Vector3(side * 0.16f, 0.62f, -0.3f) * shape.Head), shape.Head * 0.17f, 16, shape.Head * 0.06f);
        }

        for (int i = 1; i <= 3; i++)
        {
            // Lifts the heart just above the tail's thickness and moves it half a third of the
            // tail backwards: about 0.2 up and 0.25 back for the dragon.
            var at = body.Bones.At("Tail" + i) + new Vector3(0f, shape.TailWidth * 1.05f, -shape.Tail / 6f);
            Emblem.Draw(body.On("Tail" + i, Palette.Mustard), Emblem.Heart, at, 0.13f, 0.06f);
        }
    }

    private static void AddFeetAndFeelers(Plush body, AnimalShape shape)
    {
        for (int i = 1; i <= 3; i++)
        {
            var at = body.Bones.At("Tail" + i) - new Vector3(0f, 0f, shape.Tail / 6f);
            body.Patch(at, new Vector3(1.4f, 1.4f, 0.42f) * shape.TailWidth, Palette.Leaf);
            foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
            {
                // X and Y are set outright, not added to the bone's position, so the feet stay at
                // one height and spacing along the body.
                body.On("Tail" + i, Palette.Coral).Ball(at with { X = side * 0.2f, Y = 0.1f }, new Vector3(0.11f, 0.1f, 0.15f), 2);
            }
        }

        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var foot = shape.Face + (new Vector3(side * 0.35f, 0.78f, 0.1f) * shape.Head);
            var tip = foot + (new Vector3(side * 0.25f, 0.75f, 0.15f) * shape.Head);
            // The shape has no ears, so the feelers use the ear bones. Stalk and tip share a bone,
            // which keeps them joined when it moves.
            body.On(side > 0f ? "EarRight" : "EarLeft", Palette.Leaf).Rod(foot, tip, 0.028f, 10);
            body.On(side > 0f ? "EarRight" : "EarLeft", Palette.Mustard).Ball(tip, 0.075f, 2);
        }
    }
}
