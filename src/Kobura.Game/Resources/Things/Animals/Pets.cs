/*
 * Puts six pets into the catalogue as templates named "pets/" and the animal's name. Each is an
 * AnimalShape of colours and measures; what an entry leaves out stays as AnimalShape has it.
 * Collar supplies a function that adds the neckband once a body and its shape are there.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Things.Animals;

/// <summary>The animals that follow players about.</summary>
internal static class Pets
{
    private static readonly Color Coal = Color.FromHex("#4B4660");

    [CatalogueFamily("pets")]
    public static void AddTo(Catalogue catalogue)
    {
        Add("CAT", new(Color.FromHex("#F0A35E"), Palette.Cream) { Tail = 0.2f, TailRise = 60f, TailTip = Palette.Cream, Paws = Palette.Cream, More = Collar(Palette.Teal) });
        Add("DOG", new(Palette.WoodLight, Palette.White) { Ears = Ears.Hanging, EarSize = 0.95f, Snout = 0.55f, Tail = 0.12f, TailRise = 65f, Mask = Palette.Wood, Paws = Palette.White, Leg = 0.16f, More = Collar(Palette.Coral) });
        Add("BUNNY", new(Palette.White, Palette.Cream) { Ears = Ears.Long, EarSize = 1.1f, Snout = 0.1f, Leg = 0.125f, Back = 0.12f, Tail = 0.03f, TailWidth = 0.035f, Nose = Palette.BlossomDeep, More = Collar(Palette.Rose) });
        Add("FOX", new(Palette.Brick, Palette.Cream) { EarSize = 0.9f, Snout = 0.65f, Tail = 0.22f, TailWidth = 0.042f, TailRise = 20f, TailTip = Palette.Cream, Legs = Coal, More = Collar(Palette.Mustard) });
        Add("PANDA", new(Palette.White, Palette.White) { Ears = Ears.Round, EarSize = 0.62f, Mask = Coal, Legs = Coal, LegWidth = 0.036f, Girth = 0.09f, Tail = 0.03f, TailWidth = 0.024f, Head = 0.11f, More = Collar(Palette.LeafLight) });
        Add("MOUSE", new(Palette.Metal, Palette.Cream) { Ears = Ears.Round, EarSize = 1f, Snout = 0.4f, Leg = 0.1f, LegWidth = 0.018f, Back = 0.1f, Girth = 0.052f, Head = 0.08f, Neck = 0.04f, Tail = 0.2f, TailWidth = 0.0085f, TailRise = 30f, TailTip = Palette.Blossom, Nose = Palette.BlossomDeep, More = Collar(Palette.Sky) });

        void Add(string name, AnimalShape shape)
        {
            // Made once per name, so all animals from one template share this kind.
            var kind = new AnimalKind(name, shape);
            catalogue.AddTemplate("pets/" + name, it => it.Add(new Animal { Kind = kind }));
        }
    }

    /// <summary>
    /// Reads its measures from the shape it is given, so one function fits every size of head. The
    /// panda's 0.11 gives a radius of about 0.069.
    /// </summary>
    private static Action<Plush, AnimalShape> Collar(Color color) => (body, shape) =>
    {
        // Head and neck must be at different points, or there is no direction to normalize.
        var way = Vector3.Normalize(shape.HeadAt - shape.NeckAt);
        // Lies back from the head by half the band's width, so the band ends exactly at HeadAt.
        var at = shape.HeadAt - (way * shape.Head * 0.06f);
        float radius = shape.Head * 0.63f;
        body.On("Neck", color).Rod(at - (way * shape.Head * 0.06f), at + (way * shape.Head * 0.06f), radius, 28);
        // This vector is at right angles to the neck, as -Y * Z + Z * Y = 0; for a neck that rises
        // forwards it points down and forwards, to the throat.
        body.On("Neck", Palette.Mustard).Ball(at + (new Vector3(0f, -way.Z, way.Y) * radius), shape.Head * 0.13f, 2);
    };
}
