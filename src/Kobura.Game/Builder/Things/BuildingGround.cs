using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;

namespace Kobura.Game.Builder;

/// <summary>
/// A round piece of a map where players may place things. It shows what stands there, keeps it in a file, and shares it with the
/// room. Its object is the middle.
/// </summary>
public sealed partial class BuildingGround : Component
{
    private const float Highest = 15f;

    // A large document comes into view little by little.
    private const int ShownAtOnce = 4;

    private readonly Dictionary<string, SceneObject> _shown = [];
    private readonly Queue<string> _waiting = [];

    public float Radius { get; set; } = 20f;

    public PlacedThings Things { get; private set; } = new();

    /// <summary>How often anything has changed.</summary>
    public int Version { get; private set; }

    private RoomsClient? Client => World.Get<RoomDeeds>().Client is { Room: not null } client ? client : null;

    /// <summary>The scene object of a thing; null while it waits to be shown.</summary>
    public SceneObject? Shown(string id) => _shown.GetValueOrDefault(id);

    /// <summary>Whether somebody may change a thing: who placed it, and the room's master.</summary>
    public bool MayChange(PlacedThing thing, RoomPlayer? who) => who is null || who == Client?.Master || thing.Maker == who.Account;

    public bool MayChange(PlacedThing thing) => MayChange(thing, Client?.Me);

    /// <summary>The nearest place on it.</summary>
    public Vector3 Inside(Vector3 local)
    {
        var flat = new Vector2(local.X, local.Z);
        flat = flat.Length() > Radius ? Vector2.Normalize(flat) * Radius : flat;
        return new Vector3(flat.X, Math.Clamp(local.Y, -1f, Highest), flat.Y);
    }

    /// <summary>Places a new thing for everybody; null if there is no room for one more.</summary>
    public PlacedThing? Place(ThingKind kind, Vector3 at, Quaternion turn)
    {
        var thing = new PlacedThing(
            PlacedThing.NewId(), kind, new Form(Inside(at - Transform.Position), turn, PlacedThing.Size(kind, Vector3.One)), Client is { } room && !_isHome ? room.Me!.Account : 0);
        return Things.Count < PlacedThings.Most && World.Do(new PlaceThing(thing.ToText(), true)) ? Things[thing.Id] : null;
    }

    /// <summary>Somebody placed or changed a thing. What they may not do doesn't happen, nor what blocked players do.</summary>
    internal void Hear(PlacedThing thing, bool isNew, Doer by)
    {
        var old = Things[thing.Id];
        bool isAllowed = by.IsMe || (MayChange(old ?? thing, by.Player) && !(by.Player is { } player && Acquaintances.Instance.IsBlocked(player.Account)));
        if (isAllowed && (old is not null || isNew || IsAwaited(thing.Id)) && Things.Put(thing with { Form = thing.Form with { Place = Inside(thing.Form.Place) }, Maker = old?.Maker ?? thing.Maker }))
        {
            Change(thing.Id);
        }
    }

    /// <summary>Somebody took a thing away.</summary>
    internal void Hear(string gone, Doer by)
    {
        if (Things[gone] is not { } thing || by.IsMe || MayChange(thing, by.Player))
        {
            Things.Take(gone);
            Change(gone);
        }
    }

    /// <summary>Shows how a thing would be, here only.</summary>
    internal void Try(PlacedThing thing)
    {
        Things.Put(thing);
        Show(thing.Id);
    }

    protected override void OnStart() => Load();

    protected override void OnFrame(float seconds)
    {
        MeetRoom(seconds);
        for (int i = 0; i < ShownAtOnce && _waiting.TryDequeue(out string? id); i++)
        {
            Show(id);
        }

        SaveSoon(seconds);
    }

    protected override void OnDestroy() => SaveNow();

    private void Change(string id)
    {
        Version++;
        NoteHeard(id);
        if (Things[id] is null || _shown.ContainsKey(id))
        {
            Show(id);
        }
        else
        {
            _waiting.Enqueue(id);
        }
    }

    /// <summary>Begins anew with another document.</summary>
    private void Take(PlacedThings things)
    {
        Things = things;
        Version++;
        foreach (string old in _shown.Keys.ToArray())
        {
            Show(old);
        }

        _waiting.Clear();
        foreach (var thing in things)
        {
            _waiting.Enqueue(thing.Id);
        }
    }

    /// <summary>Brings a thing's object to what the document says.</summary>
    private void Show(string id)
    {
        if (Things[id] is not { } thing)
        {
            if (_shown.Remove(id, out var gone))
            {
                gone.Destroy();
            }

            return;
        }

        var (place, turn, size, color) = thing.Form;
        if (!_shown.TryGetValue(id, out var it))
        {
            _shown[id] = it = World.Spawn(thing.Kind.Template, Transform.Position + place, turn, Transform);
        }

        it.Transform.SetPositionAndRotation(Transform.Position + place, turn);
        it.Transform.LocalScale = size;
        it.GetOrAdd<Dye>().Color = color;
    }
}
