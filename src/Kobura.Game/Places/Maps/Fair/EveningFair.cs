/*
 * Defines the evening fair: a shopping street with a fairground at its end, party game grounds to
 * the west and a ring of city skyline around it. Positions shared by several steps are static
 * fields at the top, from which the land, the paths, the drawings and the playable game field are
 * derived. The buildings come from Parts, which also shapes the land under them, while the area
 * methods draw what stands between them. The static fields build on one another from top to
 * bottom, so their order matters.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places.Town;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class EveningFair
{
    private const float StreetWidth = 9f;
    private static readonly Vector2 Field = new(-44f, 12f);
    private static readonly Vector2 SecondField = new(-44f, -30f);
    /// <summary>
    /// Halfway between the two grounds, at (-44, -9). The land, the drawing, the named place and
    /// the game object take it from here.
    /// </summary>
    private static readonly Vector2 Lobby = (Field + SecondField) / 2f;
    private static readonly Color Pavement = Color.FromHex("#D9C6DC");

    /// <summary>
    /// The angles turn the fronts to the street: buildings with negative x get 90 and those facing
    /// them -90. The slide and the arena stand apart from the row.
    /// </summary>
    private static readonly PlacedPart[] Parts =
    [
        new(ApartmentBuilding.Part, -17f, -52f, 0f, 90f),
        new(MangaShop.Part, -15.5f, -30f, 0f, 90f),
        new(Club.Part, -17f, -8f, 0f, 90f),
        new(Office.Part, 17f, -50f, 0f, -90f),
        new(Purikula.Part, 15.5f, -28f, 0f, -90f),
        new(KawaiiLando.Part, 0f, 32f, 0f, 180f),
        new(Arena.Part, 44f, 2f, 0f, 0f),
        new(GiantSlide.Part, 43f, -38f, 0f, 90f),
    ];

    /// <summary>
    /// Lies inside the wider stone way listed in Land, 23.4 m against 9 m, and so has a drawing
    /// order of its own.
    /// </summary>
    private static readonly Way Street = new(StreetWidth, new(0f, -70f), new(0f, -40f), new(0f, -10f), new(0f, 12f)) { Color = Pavement, DrawingOrder = 0.05f, Finish = Finish.Paving };

    /// <summary>
    /// The ground is flat up to 72 m from the middle and then rises to 9 m at 94: at 83 m it is
    /// 4.5. Levels add flat spots for the buildings, the two game grounds and the lobby. Parts and
    /// Street must be declared above, because they are read while this is built.
    /// </summary>
    private static readonly Land Land = new(-84f, -84f, 84f, 84f, 3f)
    {
        NaturalHeight = static (x, z) => 9f * Math.Clamp((new Vector2(x, z).Length() - 72f) / 22f, 0f, 1f),
        Colors = static (at, _) => Color.Lerp(Palette.GrassDeep, Palette.Grass, 0.5f + (0.5f * MathF.Sin((at.X * 0.12f) + MathF.Sin(at.Z * 0.09f)))),
        Levels = [.. Parts.Select(static p => p.Level), new(Field, 18f, 0f), new(Lobby, 8f, 0f), new(SecondField, 18f, 0f)],
        Ways =
        [
            new(23.4f, new(0f, -70f), new(0f, -30f), new(0f, 9f)) { Color = Palette.Stone, Finish = Finish.Paving },
            Street,
            new(4f, new(3f, 2f), new(14f, 2f), new(29f, 2f)) { Color = Pavement, Finish = Finish.Paving },
            new(3f, new(13f, -41f), new(20f, -40f), new(27f, -38f), new(33f, -38f)) { Color = Pavement, Finish = Finish.Paving },
            new(4f, new(-3f, 5f), new(-14f, 8f), new(-28f, 11f)) { Color = Pavement, Finish = Finish.Paving },
            new(2.6f, new(-26f, 10f), new(-27f, -2f), new(-35.6f, -9f)) { Color = Pavement, Finish = Finish.Paving },
            new(2.4f, new(-36f, 28f), new(-30f, 44f), new(-18f, 56f)) { Color = Pavement, Finish = Finish.Paving },
        ],
    };

    /// <summary>
    /// The game object stands at Field with a turn of 90 degrees, so its own x axis runs along the
    /// world's -Z. That is why differences in Y of the 2D points go into x: the second ground at 42
    /// ends up at z 12 - 42 = -30, and the lobby at 21 at z -9. The border is a circle of 75 m with
    /// a point every 10 degrees.
    /// </summary>
    public static readonly GameMap Map = new()
    {
        Sound = "ambience_fair",
        Land = Land,
        Parts = Parts,
        Areas = [new("StreetOfLights", Lights), new("GameField", Games), new("Green", Green), new("City", City, SquareSideMetres: 200f)],
        Places =
        [
            ("Place_StreetOfLights", "SOCIAL", new(0f, 0f, -24f)), ("Place_GameField", "GYM", new(Lobby.X + 9.4f, 0f, Lobby.Y)),
            ("Place_Lookout", "LONELY", new(-18f, 0f, 57f)),
        ],
        Arrival = (new(0f, 0f, -64f), 0f),
        Border = [.. Enumerable.Range(0, 36).Select(static i => 75f * new Vector2(MathF.Sin(i * MathF.Tau / 36f), MathF.Cos(i * MathF.Tau / 36f)))],
        Hour = 19.4f,
        AddObjects = static scene => scene.Add("GameField", new Vector3(Field.X, 0f, Field.Y), new Vector3(0f, 90f, 0f)).Add(new GameField
        {
            Grounds = [(Vector3.Zero, 0f), (new Vector3(Field.Y - SecondField.Y, 0f, 0f), 0f)],
            Lobby = (new Vector3(Field.Y - Lobby.Y, PartyGrounds.LobbyHeight, 0f), -90f),
        }),
        Climate = new() { HazeColor = Color.FromHex("#FFE6F4"), RainShare = 0f, FogEndMetres = 420f },
        Sights =
        [
            (new(1.6f, 2.2f, -8.4f), new(-0.4f, 7f, 26f), 56f),
            (new(3f, 2f, 14f), new(-2f, 6f, 36f), 66f),
            (new(-2.5f, 1.8f, -40f), new(-14f, 2.6f, -29f), 66f),
            (new(2.5f, 1.8f, -36f), new(14f, 2.6f, -28f), 66f),
            (new(-1f, 1.8f, -16f), new(-15f, 2.4f, -7f), 66f),
            (new(-24f, 3f, -2f), new(Field.X, 0f, Field.Y), 66f),
            (new(-32f, 3.4f, -4f), new(Lobby.X, 1.6f, Lobby.Y), 66f),
            (new(28f, 4f, -16f), new(46f, 0f, 4f), 66f),
            (new(0f, 17f, 36f), new(0f, 0f, -40f), 66f),
            (new(14f, 1.8f, 24f), new(-4f, 4f, 36f), 66f),
            (new(-4f, 1.8f, -64f), new(-12f, 4f, -50f), 66f),
            (new(-60f, 46f, -100f), new(0f, 0f, -5f), 52f),
            (new(0f, 150f, -2f), new(0f, 0f, 0f), 62f),
        ],
    };

    /// <summary>
    /// The forbidden customs are flags joined into one value, and the sentence below gives the
    /// reason for them.
    /// </summary>
    [Listed(Order = 3)]
    private static readonly Journey Way = new(AllStaticMemberVariable.SCENE_GIRL_QZ_PARTY, 3, "Evening fair", "City lights, a big wheel and party games", Map)
    {
        Forbids = Customs.Magic | Customs.Blasts | Customs.Flying | Customs.Shortcuts | Customs.Rides,
        ForbidsBecause = "Not at the fair: here all have the same chances",
    };

    [Scene(AllStaticMemberVariable.SCENE_GIRL_QZ_PARTY)]
    public static IEnumerable<float> Build(Scene scene) => Map.Build(scene);

    private static Model Lights()
    {
        var m = new Model();
        var site = new Planting(Land, m);
        for (int i = 0; i < 11; i++)
        {
            // Eleven rows of poles from -66 to 6. At 5.2 to either side they stand just off the
            // street, which ends at 4.5.
            float z = -66f + (i * 7.2f);
            foreach (float x in (ReadOnlySpan<float>)[-5.2f, 5.2f])
            {
                m.Rod(Palette.Navy, new Vector3(x, 0f, z), new Vector3(x, 5.4f, z), 0.07f, 6);
                m.Paint(Palette.Mustard).Ball(new Vector3(x, 5.5f, z), 0.13f);
                m.SolidPost(new Vector3(x, 0f, z), 0.2f, 3f, 0.2f);
            }

            // Even rows run straight across and odd ones slant to the next row's pole. The last
            // row, 10, is even, so no string ends where there is no pole.
            LightString.Draw(m, new Vector3(-5.2f, 5.3f, z), new Vector3(5.2f, 5.3f, i % 2 == 0 ? z : z + 7.2f), 0.5f, i);
            m.Lamp(new Vector3(0f, 4.4f, z), 10f, 0.9f);
            // Halfway between two rows, on alternating sides, and turned to face the street.
            site.Put(i % 3 == 0 ? FlowerBed.Prop : Bench.Prop, i % 2 == 0 ? -5.1f : 5.1f, z + 3.4f, i % 2 == 0 ? 90f : -90f);
        }

        m.Put(VendingMachine.Prop, new Vector3(-9.2f, 0f, -19.6f), 90f).Put(VendingMachine.Prop, new Vector3(-9.2f, 0f, -20.8f), 90f)
            .Put(VendingMachine.Prop, new Vector3(9.4f, 0f, -39f), -90f);
        m.Put(Bicycle.WithNote(0), new Vector3(7f, 0f, -18f), 30f).Put(Bicycle.Prop, new Vector3(8f, 0f, -18f), 30f).Put(Van.Prop, new Vector3(-8.6f, 0f, -63f), 20f);
        AddStreetLife(m);
        Signpost.Draw(m, new Vector3(5.8f, 0f, 2.6f), ("LANDO", 0f), ("ARENA", 90f), ("GAMES", 280f));
        return m;
    }

    private static void AddStreetLife(Model m)
    {
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-8.4f, -27f), (-8.2f, -32.6f), (8.6f, -46.4f), (8.3f, -52.4f), (-8.4f, -10.4f), (8.6f, -7.4f), (8.2f, -2.6f)])
        {
            // The product is merely a cheap way to give the tables different angles: -8.4 * -27
            // turns the first by 226.8 degrees.
            m.Put(CafeTable.Prop, new Vector3(x, 0f, z), x * z).Put(Parasol.Prop, new Vector3(x + 0.1f, 0f, z + 1.5f));
        }

        ReadOnlySpan<(Prop Crates, Vector3 At)> food =
            [(Crates.Fruit, new(-9.6f, 0f, -36.6f)), (Crates.Bread, new(9.8f, 0f, -57f)), (Crates.Fruit, new(9.8f, 0f, -12.4f))];
        foreach (var (crates, at) in food)
        {
            // Places the drawing and the named thing at the same spot, so they must move together.
            m.Put(crates, at, at.X < 0f ? 90f : -90f).Thing(KitchenCrates.Name, at);
        }

        m.Put(NoticeBoard.Prop, new Vector3(-7.2f, 0f, -44.4f), 90f).Put(NoticeBoard.Prop, new Vector3(7.2f, 0f, -24.4f), -90f)
            .Put(MailBox.Prop, new Vector3(7f, 0f, -33.8f), -90f);
        for (int i = 0; i < 9; i++)
        {
            // Uses the same spacing and sides as the benches and flower beds, but 1.2 m further
            // out, so it stands behind them.
            m.Put(i % 3 == 0 ? Bin.Prop : FlowerPot.Of(i), new Vector3(i % 2 == 0 ? -6.3f : 6.3f, 0f, -62f + (i * 7.2f)));
        }

        for (int i = 0; i < 7; i++)
        {
            // Slabs of 0.66 at a spacing of 0.72 leave narrow gaps. The third and sixth are
            // shifted sideways by 0.36.
            m.Paint(i % 2 == 0 ? Palette.Rose : Palette.Sky, Finish.Airy).Post(new Vector3(7.6f + (i % 3 == 2 ? 0.36f : 0f), 0f, -62f + (i * 0.72f)), 0.66f, 0.058f, 0.66f);
        }

        ReadOnlySpan<Color> colors = [Palette.Red, Palette.Mustard, Palette.Teal, Palette.Rose, Palette.Sky, Palette.Coral];
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(6.9f, -15f), (-6.9f, -55f), (-6.8f, 1.6f)])
        {
            m.Post(Palette.Stone, x, 0f, z, 0.3f, 0.16f, 0.3f, 0.04f);
            for (int i = 0; i < colors.Length; i++)
            {
                // A step of 2.4 radians, about 137 degrees, spreads the six balloons around the
                // stand without two hanging one above the other, and they also climb by 0.16.
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var at = new Vector3(x + (sin * 0.42f), 2f + (i * 0.16f), z + (cos * 0.42f));
                m.Rod(Palette.White, new Vector3(x, 0.14f, z), at, 0.007f, 3);
                // The balloon's middle is 0.2 above the string's end and its half height is 0.25,
                // so the string ends just inside it.
                m.Paint(colors[i]).Ball(at + new Vector3(0f, 0.2f, 0f), new Vector3(0.2f, 0.25f, 0.2f), 2);
            }
        }
    }

    private static Model Games()
    {
        var m = new Model();
        // These are drawn around their own origins and moved at the end, so what is put into north
        // counts from the middle of that ground: the table at (-8, 16.6) ends up at (-52, 28.6).
        // The signpost goes straight into m and uses map coordinates.
        var (north, south, lobby) = (new Model(), new Model(), new Model());
        PartyGrounds.DrawGround(north, 180f);
        PartyGrounds.DrawGround(south, 0f);
        PartyGrounds.DrawLobby(lobby);
        north.Put(CafeTable.Prop, new Vector3(-8f, 0f, 16.6f), 30f).Put(CafeTable.Prop, new Vector3(-4.4f, 0f, 17.6f))
            .Put(VendingMachine.Prop, new Vector3(-11.4f, 0f, 14.6f), 140f).Put(BallCart.Prop, new Vector3(6f, 0f, 17f), 200f);
        north.Put(NoticeBoard.Prop, new Vector3(1f, 0f, 18f), 180f).Put(Bench.Prop, new Vector3(9.6f, 0f, 15.4f), 212f);
        Signpost.Draw(m, new Vector3(-27.4f, 0f, 8.4f), ("LOBBY", 200f));
        // Uses the same points as the game object in Map, so the drawn grounds stay under the
        // games.
        return m.Put(north, new Vector3(Field.X, 0f, Field.Y)).Put(south, new Vector3(SecondField.X, 0f, SecondField.Y)).Put(lobby, new Vector3(Lobby.X, 0f, Lobby.Y));
    }

    private static Model Green()
    {
        var m = new Model();
        var site = new Planting(Land, m);
        // The corners of this square are about 105 m from the middle, so the condition cuts them
        // off at 80.
        site.PlantTrees(["props/tree-round", "props/tree-cherry", "props/tree-tall"], new(-74f, -74f), new(74f, 74f), 64, 31, static at => at.Length() < 80f);
        site.Tufts(new(-60f, -60f), new(60f, 60f), 160, 90);
        site.Put(Bench.Prop, -19f, 59f, 180f).Put(StreetLamp.Prop, -16f, 59f, 180f).Put(Outdoors.Picnic, -22.4f, 56f, 30f);
        return m;
    }

    private static Model City()
    {
        var m = new Model();
        // Lies 1 m below the lowest land, so it shows beyond the land's edge without breaking
        // through it.
        m.Paint(Palette.GrassDeep, Finish.Airy).Floor(-320f, -320f, 320f, 320f, -1f, 80f);
        Skyline.Draw(m, 104f, 175f, 46, 5);
        return m;
    }
}
