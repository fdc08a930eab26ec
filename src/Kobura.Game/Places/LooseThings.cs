/*
 * Furnishes the maps with portable things in two steps. The catalogue overload registers templates
 * under names that start with "loose/", which give an object its look, a collider and a rigid
 * body. The world overload reads a text table and spawns those templates by name at the spots
 * listed for a map, so the catalogue must be filled first. Balls, boxes and tools have a helper
 * per kind, and these, like the cart, call MakeLoose for the body and the general tag.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Places;

public static class LooseThings
{
    private const float BallRadius = 0.12f;

    internal static readonly Prop Volleyball = BallOf(Palette.White, Palette.Sky);

    /// <summary>
    /// Takes the blocks whose name equals the map; a map without one gets nothing. The field of a
    /// line is the template's name without its prefix and the value holds the spots: field parcel
    /// with value "1 0 2.5; 3 0 4" spawns two parcels.
    /// </summary>
    public static void AddTo(World world, string map)
    {
        var table = TextTable.Read("loose-things").Blocks;
        foreach (var line in table.Where(t => t.Name == map).SelectMany(static t => t.Lines))
        {
            foreach (string spot in line.Value.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            {
                // A spot is x, y and z with exactly one space between them: a second space gives
                // an empty piece, which float.Parse refuses, and fewer than three numbers fail on
                // the index below. The invariant culture keeps the decimal point on machines set
                // to another language.
                float[] at = [.. spot.Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
                world.Spawn("loose/" + line.Field, new Vector3(at[0], at[1], at[2]));
            }
        }
    }

    [CatalogueFamily("loose things")]
    internal static void AddTo(Catalogue catalogue)
    {
        AddBall(catalogue, "volleyball", Volleyball);
        AddBall(catalogue, "basketball", BallOf(Palette.Coral, Palette.Navy));
        AddBall(catalogue, "football", BallOf(Palette.White, Palette.Navy));
        Add(catalogue, "parcel", new Vector3(0.36f, 0.26f, 0.28f), 2f, static m =>
        {
            m.Paint(Palette.WoodLight).Block(new(-0.18f, -0.13f, -0.14f), new(0.18f, 0.13f, 0.14f), 0.012f);
            m.Paint(Palette.Sand).Block(new(-0.182f, -0.132f, -0.022f), new(0.182f, 0.132f, 0.022f), 0.004f);
            m.Paint(Palette.White).Block(new(0.05f, 0.12f, 0.04f), new(0.14f, 0.133f, 0.11f), 0.002f);
        });
        Add(catalogue, "books", new Vector3(0.26f, 0.2f, 0.2f), 2f, static m =>
        {
            Span<Color> covers = [Palette.RoofBlue, Palette.Coral, Palette.Leaf, Palette.Mustard];
            for (int i = 0; i < covers.Length; i++)
            {
                // Four books of 0.05 fill the collider's height of 0.2, from -0.1 to 0.1, so
                // another book needs a taller collider and a lower start.
                float y = -0.1f + (i * 0.05f);
                // Shifts the books sideways for an untidy pile: i * 7 % 3 gives 0, 1, 2, 0, hence
                // -0.012, 0, 0.012 and -0.012.
                float off = (i * 7 % 3 - 1) * 0.012f;
                m.Paint(Palette.Cream).Block(new(-0.12f + off, y + 0.006f, -0.09f), new(0.122f + off, y + 0.044f, 0.092f), 0.002f);
                m.Paint(covers[i]).Block(new(-0.13f + off, y, -0.1f), new(0.12f + off, y + 0.008f, 0.1f), 0.003f);
                m.Paint(covers[i]).Block(new(-0.13f + off, y + 0.042f, -0.1f), new(0.12f + off, y + 0.05f, 0.1f), 0.003f);
                m.Paint(covers[i]).Block(new(-0.136f + off, y, -0.1f), new(-0.118f + off, y + 0.05f, 0.1f), 0.006f);
            }
        });
        Add(catalogue, "shoe", new Vector3(0.09f, 0.09f, 0.22f), 0.3f, static m =>
        {
            m.Paint(Palette.White).Block(new(-0.045f, -0.045f, -0.11f), new(0.045f, -0.025f, 0.11f), 0.01f);
            m.Paint(Palette.Coral).Block(new(-0.042f, -0.028f, -0.105f), new(0.042f, 0.045f, 0.01f), 0.022f);
            m.Paint(Palette.Coral).Ball(new(0f, -0.015f, 0.045f), new Vector3(0.042f, 0.035f, 0.062f), 2);
            m.Paint(Palette.White).Block(new(-0.02f, 0.005f, -0.005f), new(0.02f, 0.028f, 0.045f), 0.008f);
        });
        AddBall(catalogue, "plant-food", BallOf(Palette.LeafDeep, Palette.LeafLight), static it => it.Add<PlantFood>());
        catalogue.AddTemplate("loose/cart", BuildCart);
        AddTool(catalogue, "sword", AllStaticMemberVariable.Tag.WEAPON, "ai_weapons/WEAPON_SWORD_ICE", new(0f, 0.28f, 0f), new(0.24f, 0.8f, 0.07f));
        AddTool(catalogue, "hammer", AllStaticMemberVariable.Tag.AX, "ai_weapons/WEAPON_HAMMER", new(0f, 0.2f, 0f), new(0.35f, 0.7f, 0.18f));
        AddTool(catalogue, "blaster", AllStaticMemberVariable.Tag.WEAPON_RIFLE, "Weapons/AI_RIFLE", Vector3.Zero, new(0.1f, 0.2f, 0.6f));
        AddTool(catalogue, "crossbow", AllStaticMemberVariable.Tag.WEAPON_CROSSBOW, "weaponsInHand/SPECIAL_CROSSBOW", Vector3.Zero, new(0.4f, 0.15f, 0.6f));
        AddTool(catalogue, "sponge", AllStaticMemberVariable.Tag.MOP, "Sponge", Vector3.Zero, new(0.17f, 0.07f, 0.11f));
        // The sponge tool above spawns this model by name, so both strings must stay equal. The
        // corners give the same 0.17 by 0.07 by 0.11 as that tool's collider.
        catalogue.AddThing("Sponge", static m =>
        {
            m.Paint(Palette.Mustard).Block(new(-0.085f, -0.035f, -0.055f), new(0.085f, 0.018f, 0.055f), 0.016f);
            m.Paint(Palette.Leaf).Block(new(-0.085f, 0.014f, -0.055f), new(0.085f, 0.035f, 0.055f), 0.008f);
        });
    }

    internal static void BuildCart(SceneObject it)
    {
        it.World.Spawn("Car Items/SHOPPING_CART", parent: it.Transform).Name = "Model";

        // The cart neither blocks nor lifts people. Cameras ignore it, since otherwise they would jump while the player rides it.
        it.AllBelow<Collider>().ToList().ForEach(static c => (c.GivesWay, c.Object.Layer) = (true, AllStaticMemberVariable.Layer.NPCc));
        // Must come before the next two lines: it adds the body that becomes kinematic, and sets
        // the general tag that the cart's own tag replaces.
        MakeLoose(it, 30f);
        it.Get<RigidBody>()!.IsKinematic = true;
        it.Tag = AllStaticMemberVariable.Tag.SHOPPING_CART;
        it.Add<ShoppingCartItself>();
        Cart.AddTo(it);
    }

    /// <summary>
    /// The middle moves the box away from the object's origin: the sword's box, 0.8 tall around
    /// 0.28, reaches from -0.12 to 0.68. The tool's tag is set last, or MakeLoose would overwrite
    /// it.
    /// </summary>
    internal static void AddTool(Catalogue catalogue, string name, string tag, string model, Vector3 middle, Vector3 size) =>
        catalogue.AddTemplate("loose/" + name, it =>
        {
            it.World.Spawn(model, parent: it.Transform).Name = "Model";
            it.Add<BoxCollider>(c => (c.Center, c.Size, c.BlocksPaths) = (middle, size, false));
            MakeLoose(it, 0.6f);
            it.Tag = tag;
        });

    private static Prop BallOf(Color body, Color seams) => new(m =>
    {
        m.Paint(body).Ball(Vector3.Zero, BallRadius, 3);
        foreach (var axis in (ReadOnlySpan<Vector3>)[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ])
        {
            // The discs are 1.5 % wider than the ball, so a rim of 0.0018 m shows as a seam and
            // the rest stays hidden inside.
            m.Paint(seams).Disc(Vector3.Zero - (axis * 0.004f), axis, BallRadius * 1.015f, 32);
            m.Paint(seams).Disc(Vector3.Zero + (axis * 0.004f), -axis, BallRadius * 1.015f, 32);
        }
    });

    private static void AddBall(Catalogue catalogue, string name, Prop prop, Action<SceneObject>? more = null) =>
        catalogue.AddTemplate("loose/" + name, it =>
        {
            prop.Build(it);
            it.Add<SphereCollider>(static c => (c.Radius, c.BlocksPaths) = (BallRadius, false));
            MakeLoose(it, 0.4f);
            (it.Get<RigidBody>()!.Bounciness, it.Get<RigidBody>()!.SpinDampingPerSecond) = (0.65f, 0.6f);
            more?.Invoke(it);
        });

    /// <summary>
    /// The box collider sits around the origin, so the drawing must be centred there too. The prop
    /// is made once and shared by the objects built from the template.
    /// </summary>
    private static void Add(Catalogue catalogue, string name, Vector3 size, float mass, Action<Model> draw)
    {
        var prop = new Prop(draw);
        catalogue.AddTemplate("loose/" + name, it =>
        {
            prop.Build(it);
            it.Add<BoxCollider>(c => (c.Size, c.BlocksPaths) = (size, false));
            MakeLoose(it, mass);
        });
    }

    private static void MakeLoose(SceneObject it, float mass)
    {
        it.Tag = AllStaticMemberVariable.Tag.PORTABLE_ITEM;
        it.Add<RigidBody>(b => b.Mass = mass);
    }
}
