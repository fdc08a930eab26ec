using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Places.Maps;
using Kobura.Game.Poses;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;

namespace Kobura.Game.UserContent.Worlds;

/// <summary>Converts the things on a building ground into a record, and back.</summary>
public static class BuiltWorld
{
    public const string CreationKind = "world";

    public const int MostWeightInTown = 1000, MostWeight = 10_000;

    /// <summary>The colour that stands for dyed white, since white in a record means the thing's own colours.</summary>
    private static readonly Color DyedWhite = Color.FromHex("#FEFFFF");

    /// <summary>All things on the ground, and the sky; null where nothing can be built.</summary>
    public static WorldRecord? Of(World world) => world.First<BuildingGround>() is { } ground ? Of(world, ground.Things) : null;

    internal static WorldRecord Of(World world, IEnumerable<PlacedThing> things)
    {
        var record = new WorldRecord { jsonJSONSaveObjects = [.. things.Reverse().Select(Record)] };
        world.First<WorldLook>()?.Describe(record);
        return record;
    }

    public static int MostWeightIn(World world) => world.Room is { Room: { } room } && RoomPlan.Of(room.Properties).Map == Journey.School ? MostWeightInTown : MostWeight;

    /// <summary>Why the player can't load a world here now; null if it is possible.</summary>
    public static string? FaultOf(World world, WorldRecord record)
    {
        if (world.First<BuildingGround>() is not { MayLoad: true })
        {
            return "Only the host loads worlds here";
        }

        if (world.Room is not { Room: not null } client)
        {
            return null;
        }

        // Each guest has to load the whole world.
        int pause = (client.Players.Count * 2) + 1;
        return record.Weight > MostWeightIn(world) ? "This world is too big for this room"
            : world.First<WorldLook>()?.WorldLoadedAt is { } last && world.Time.RealNow - last < pause ? $"Wait {pause} seconds between two worlds"
            : null;
    }

    public static void AskBefore(World world, bool keeps, Action load)
    {
        if (world.First<BuildingGround>()?.WouldLose(keeps) == true)
        {
            world.Interface.Ask(
                "Another world?", "What you built here is gone then. Keep it as a world first if you want it back.", "Load it", load, destroys: true);
        }
        else
        {
            load();
        }
    }

    /// <param name="keeps">Whether the world replaces the player's saved buildings here.</param>
    /// <param name="number">The world's number online; 0 for none.</param>
    public static bool Show(World world, WorldRecord record, bool keeps, Vector3? addAt = null, long number = 0)
    {
        if (FaultOf(world, record) is not null || world.First<BuildingGround>() is not { } ground)
        {
            return false;
        }

        var middle = addAt is { } at ? at - ground.Transform.Position : default;
        HashSet<string> standing = addAt is null ? [] : [.. ground.Things.Select(static t => t.Id)], known = [];

        var things = record.jsonJSONSaveObjects
            .Select(t => Thing(t) is { } thing ? KeepFrame(world, thing, t.frame, standing, known) : null).OfType<PlacedThing>()
            .Select(t => t with { Form = t.Form with { Place = ground.AllowedPlaceNear(t.Form.Place + middle) }, Maker = ground.OwnAccount });
        if (addAt is not null)
        {
            ground.Bring([.. things]);
            world.First<WorldLook>()?.WorldLoadedAt = world.Time.RealNow;
            return true;
        }

        var all = new PlacedThings();
        foreach (var thing in things)
        {
            all.Put(thing);
        }

        if (!ground.Load(all, keeps, number))
        {
            return false;
        }

        if (world.First<WorldLook>() is { } look)
        {
            look.Show(record);
            (look.Name, look.Number, look.WorldLoadedAt) = ("", number, world.Time.RealNow);
        }

        return true;
    }

    /// <summary>
    /// Gives a frame the id by which its builder's game finds the photo. If that id is taken here, the frame gets a copy of the photo.
    /// </summary>
    /// <param name="known">All frame ids in the world so far. For a repeated id no photo is copied, since each copy writes a file.</param>
    private static PlacedThing KeepFrame(World world, PlacedThing thing, string frame, HashSet<string> standing, HashSet<string> known)
    {
        if (thing.Kind.Name != ThingKind.OwnFrame || !PlacedThing.IsId(frame) || !known.Add(frame))
        {
            return thing;
        }

        if (!standing.Contains(frame))
        {
            return thing with { Id = frame };
        }

        if (world.Get<OwnFrames>()[frame] is { } photo)
        {
            world.Get<OwnFrames>().Hang(thing.Id, photo);
        }

        return thing;
    }

    private static WorldRecord.Thing Record(PlacedThing thing)
    {
        var (place, turn, size, color) = thing.Form;
        return new WorldRecord.Thing
        {
            key = thing.Kind.Name,
            tKey = thing.Photo > 0 ? thing.Photo.ToString(CultureInfo.InvariantCulture) : thing.Pattern?.Key ?? "",
            resource = thing.Photo > 0 ? WorldRecord.Thing.PublicPhoto : WorldRecord.Thing.Resource,
            pos = Triple(place),
            rot = Triple(Angles.FromRotation(turn)),
            scale = Triple(size),
            color = color is { } c ? Triple(c == Color.White ? DyedWhite : c) : Triple(Color.White),
            frame = thing.Kind.Name == ThingKind.OwnFrame ? thing.Id : "",
        };
    }

    /// <summary>Converts a thing of a record; null if this game doesn't know the thing.</summary>
    internal static PlacedThing? Thing(WorldRecord.Thing record)
    {
        if (ThingKind.Find(record.key) is not { } kind)
        {
            return null;
        }

        var color = Color.FromParts(record.color.x, record.color.y, record.color.z);
        Color? dye = color == Color.White ? null : color == DyedWhite ? Color.White : color;
        var form = new Form(Vector(record.pos), Angles.ToRotation(Vector(record.rot)), PlacedThing.ClampSize(Vector(record.scale)), dye);
        bool hasPhoto = record.resource == WorldRecord.Thing.PublicPhoto;
        return new PlacedThing(PlacedThing.NewId(), kind, form, 0)
        {
            Pattern = hasPhoto ? null : Pattern.Find(record.tKey),
            Photo = hasPhoto && long.TryParse(record.tKey, NumberStyles.None, CultureInfo.InvariantCulture, out long photo) ? photo : 0,
        };
    }

    private static WorldRecord.Triple Triple(Vector3 v) => new(v.X, v.Y, v.Z);

    private static WorldRecord.Triple Triple(Color c) => new(c.R / 255f, c.G / 255f, c.B / 255f);

    private static Vector3 Vector(WorldRecord.Triple t) => new(t.x, t.y, t.z);
}
