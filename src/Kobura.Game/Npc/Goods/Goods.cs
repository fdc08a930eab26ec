/*
 * Sets up supplies, bins and washrooms from a text table, strews the first litter, and keeps stock
 * and litter alike in a room. OnStart builds the things and starts Strew only if the map has
 * supplies. In a room, the master's OnFrame compares the present state with the last message about
 * once a second and sends a ShowGoods deed when something has changed. Receive applies such a
 * state here: it sets the stock, removes pieces that have left the list and lays new ones.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>Places the supplies from the table "supplies" and the first litter in a map, and shares both in a room.</summary>
[PartOf(Home.Map)]
public sealed class Goods : Component
{
    private const float MessagePauseSeconds = 1f;

    internal const int MostSharedLitter = 300;

    private const int PlacingTries = 10;

    // The pieces in the master's last message. A piece that was picked up here since then isn't created again.
    private readonly HashSet<int> _sharedLitterIds = [];
    /// <summary>
    /// Holds the last message that World.Do accepted. A refused one isn't stored, so the next check
    /// tries again.
    /// </summary>
    private string[] _lastMessage = [];
    private float _secondsUntilMessage;

    protected override void OnStart()
    {
        foreach (var line in TextTable.Read("supplies").Blocks.Where(b => b.Name == World.ActiveScene.Name).SelectMany(static b => b.Lines))
        {
            foreach (string spot in line.Value.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            {
                // A spot is "x y z yaw", such as "1.5 0 -3 90", with a point as decimal sign. A
                // part that isn't a number, or fewer than four parts, throws and ends OnStart.
                float[] at = [.. spot.Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
                Add(line.Field, new Vector3(at[0], at[1], at[2]), at[3]);
            }
        }

        foreach (var place in World.All<Place>().Where(static p => QuietPlaces.IsQuiet(p.Kind)))
        {
            // Comes before the check for supplies, so quiet places get their tagged child even in
            // a map without any.
            place.Object.AddChild("Pause").Tag = QuietPlaces.Tag;
        }

        Enabled = World.All<Supply>().Any();
        if (Enabled)
        {
            StartRoutine(Strew());
        }
    }

    internal void Receive(int[] stock, string[] litter)
    {
        foreach (var supply in World.All<Supply>().Where(s => s.Number < stock.Length))
        {
            // The position in the array is the supply's number. Supplies beyond the end of a short
            // array keep their stock.
            supply.Stock = Math.Clamp(stock[supply.Number], 0, supply.Kind.MostPieces);
        }

        // Unreadable lines are dropped, and the first of several pieces with the same id wins;
        // without DistinctBy, ToDictionary would throw on the second.
        var listed = litter.Select(DropLitter.Read).OfType<DropLitter>().DistinctBy(static l => l.Id).Take(MostSharedLitter).ToDictionary(static l => l.Id);
        // Only pieces from an earlier message can be removed. A piece that was never in a message
        // stays, even though the list lacks it.
        foreach (var old in World.All<Litter>().Where(l => _sharedLitterIds.Contains(l.Id) && !listed.ContainsKey(l.Id)))
        {
            old.Object.Destroy();
        }

        // Ids that have left the list are forgotten, and then Add is true only for ids that are
        // new. With 1 and 2 shared and 2 and 3 listed, piece 1 is destroyed, 2 is left alone and 3
        // is laid.
        _sharedLitterIds.IntersectWith(listed.Keys);
        foreach (var piece in listed.Values.Where(l => _sharedLitterIds.Add(l.Id)))
        {
            piece.Lay(World);
        }
    }

    protected override void OnFrame(float seconds)
    {
        _secondsUntilMessage -= seconds;
        if (_secondsUntilMessage > 0f || World.Room is not { } room)
        {
            return;
        }

        // The pause restarts for everyone in the room, master or not. Without a room the countdown
        // just runs on, so the first check after joining may come at once.
        _secondsUntilMessage = MessagePauseSeconds;
        if (!room.IsMaster)
        {
            return;
        }

        // Sorted by number, because Receive uses the position in the array as the supply's number.
        var stock = World.All<Supply>().OrderBy(static s => s.Number).Select(static s => s.Stock).ToArray();
        string[] litter = [.. World.All<Litter>().Select(static l => DropLitter.Of(l).ToText())];
        string[] now = [string.Join(' ', stock), .. litter];
        if (!now.SequenceEqual(_lastMessage) && World.Do(new ShowGoods(stock, litter)))
        {
            _lastMessage = now;
        }
    }

    /// <summary>If the name begins with "here-", the map already contains its machine or shelf.</summary>
    private void Add(string name, Vector3 at, float yaw)
    {
        // "here-drink" gives the kind "drink". Since kind and name then differ, no model is built,
        // but the supply is still added.
        string kind = name.Replace("here-", "", StringComparison.Ordinal);
        var it = World.Create(kind);
        it.Transform.SetPositionAndRotation(at, Angles.ToRotation(0f, yaw, 0f));
        if (kind == "bin")
        {
            Bin.Build(it);
            return;
        }

        if (kind == name)
        {
            // A kind that the map doesn't contain yet needs an entry in Models, or the lookup
            // throws.
            Models[kind].Build(it);
        }

        if (Doors.All<GoodsKind>().FirstOrDefault(g => g.Name == kind) is { } goods)
        {
            // The count is taken before the supply is added, so numbers start at 0 and follow the
            // order of the table. Changing that order changes which supply a stock value belongs
            // to.
            it.Add(new Supply { Kind = goods, Number = World.All<Supply>().Count });
        }
        else
        {
            it.Add<Washroom>();
        }
    }

    private IEnumerable<Wait> Strew()
    {
        // RandomPoint below needs the navigation, so nothing is strewn until it is ready.
        yield return Wait.Until(() => World.Get<Navigation>().IsReady);
        var places = World.All<Place>().ToArray();
        if (!World.IsControlledHere || places.Length == 0)
        {
            yield break;
        }

        var config = SaveGame.Instance.newJSON.jsonConfig;
        // An odd number gives the extra piece to the burgers: 5 becomes 2 bottles and 3 burgers.
        int litter = Bounded(config.AI_TRASH);
        foreach (string template in Enumerable.Repeat("Generic Items/DRINKING_BOTTLE_EMPTY", litter / 2)
            .Concat(Enumerable.Repeat("Generic Items/FOOD_BURGER_EMPTY", litter - (litter / 2)))
            .Concat(Enumerable.Repeat("Generic Items/GENERIC_MANGA", Bounded(config.AI_MANGA)))
            .Concat(Enumerable.Repeat("Generic Items/NPC_DIRT_VOMIT", Bounded(config.AI_DIRT))))
        {
            // Each try picks another random place. If all ten find no point, this piece is left
            // out.
            for (int i = 0; i < PlacingTries; i++)
            {
                var near = places[World.Random.Next(places.Length)].Transform.Position;
                if (World.Get<Navigation>().RandomPoint(near, 6f, out var spot))
                {
                    Litter.Drop(World, template, spot);
                    break;
                }
            }
        }

        static int Bounded(int wanted) => Math.Clamp(wanted, 0, SchoolPage.MostThingsOfAKind);
    }

    private static readonly Dictionary<string, Prop> Models = new()
    {
        ["drink"] = VendingMachine.Prop,
        ["food"] = new(static m =>
        {
            m.Post(Palette.Teal, 0f, 0f, 0f, 0.9f, 1.7f, 0.6f, 0.05f);
            m.Post(Palette.White, 0f, 0.2f, 0.29f, 0.76f, 1.35f, 0.03f, 0.01f);
            Span<Color> packs = [Palette.Mustard, Palette.Coral, Palette.WoodLight, Palette.Leaf];
            for (int i = 0; i < 16; i++)
            {
                // Four columns and four rows. Pack 5 is in column 1 and row 1, at x = -0.085 and y
                // = 0.6. The colour index (i * 3) % 4 depends only on the column, so each column
                // has one colour.
                var at = new Vector3(((i % 4) - 1.5f) * 0.17f, 0.28f + (i / 4 * 0.32f), 0.31f);
                m.Paint(packs[(i * 3) % 4], Finish.Glow).Post(at, 0.13f, 0.12f + (0.03f * (i % 3)), 0.03f);
                m.Post(Palette.Metal, at.X, at.Y - 0.03f, at.Z, 0.17f, 0.02f, 0.035f);
            }

            m.Post(Palette.Metal, 0.41f, 0.75f, 0.32f, 0.03f, 0.35f, 0.04f, 0.01f);
            m.SolidPost(Vector3.Zero, 0.9f, 1.7f, 0.6f);
        }),
        ["first-aid"] = new(static m =>
        {
            m.Post(Palette.White, 0f, 1.15f, 0f, 0.42f, 0.42f, 0.14f, 0.02f);
            m.Post(Palette.Leaf, 0f, 1.26f, 0.072f, 0.07f, 0.2f, 0.01f);
            m.Post(Palette.Leaf, 0f, 1.325f, 0.072f, 0.2f, 0.07f, 0.011f);
        }),
        ["manga"] = new(static m =>
        {
            m.Post(Palette.Wood, 0f, 0f, 0f, 0.8f, 1.25f, 0.3f, 0.02f);
            Span<Color> covers = [Palette.Coral, Palette.Sky, Palette.Mustard, Palette.Rose, Palette.Leaf];
            for (int i = 0; i < 12; i++)
            {
                // With five colours and four columns the pattern shifts from row to row, so books
                // above each other differ.
                m.Post(covers[(i * 2) % 5], ((i % 4) - 1.5f) * 0.18f, 0.2f + (i / 4 * 0.34f), 0.15f, 0.14f, 0.2f, 0.03f, 0.004f);
            }

            m.SolidPost(Vector3.Zero, 0.8f, 1.25f, 0.3f);
        }),
        ["washroom"] = new(static m =>
        {
            m.Post(Palette.White, 0f, 0f, 0f, 1.02f, 1.88f, 0.06f, 0.01f);
            m.Post(Palette.RoofBlue, 0f, 0.02f, 0.02f, 0.86f, 1.78f, 0.06f, 0.01f);
            m.Post(Palette.Metal, 0.33f, 0.85f, 0.06f, 0.04f, 0.16f, 0.05f, 0.01f);
            m.Post(Palette.White, 0f, 1.25f, 0.045f, 0.3f, 0.3f, 0.02f, 0.02f);
            m.Paint(Palette.Sky).Ball(new Vector3(0f, 1.38f, 0.065f), new Vector3(0.07f, 0.07f, 0.01f), 2);
            m.Paint(Palette.Sky).Rod(new Vector3(0f, 1.4f, 0.065f), new Vector3(0f, 1.51f, 0.065f), 0.045f, 12, 0.004f);
        }),
    };
}
