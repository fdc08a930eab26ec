using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Places;
using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// The seats and loose things of a room's map. All games know them by the same names, made of what they are and where they
/// were when the map began, and see who has which.
/// </summary>
public sealed class RoomThings : Component
{
    private readonly Dictionary<string, SceneObject> _things = [];
    private readonly Dictionary<SceneObject, string> _names = [];
    private readonly Dictionary<SceneObject, string[]> _had = [];
    private bool _hasChanged;

    /// <summary>The own avatar has something else than before.</summary>
    internal static void Changed(SceneObject who)
    {
        if (who.Get<Avatar>() is { IsOwn: true } && who.World.First<RoomThings>() is { } room)
        {
            room._hasChanged = true;
        }
    }

    /// <summary>The own avatar has just let go of a thing: lets it fly the same way for the others.</summary>
    internal static void LetGo(SceneObject thing, SceneObject who)
    {
        if (who.Get<Avatar>() is { IsOwn: true } && who.World.First<RoomThings>() is { } room && room._names.TryGetValue(thing, out string? name)
            && Claims.HolderOf(thing) == who)
        {
            who.World.Do(new LetGo(name, thing.Transform.Position, thing.Get<RigidBody>()?.Velocity ?? default));
        }
    }

    /// <summary>The thing of that name; null if this map has none.</summary>
    internal SceneObject? Find(string name) => _things.GetValueOrDefault(name) is { IsDestroyed: false } thing ? thing : null;

    /// <summary>The server tells, in the order for all, what somebody has now.</summary>
    internal void Hear(Avatar avatar, string[] names)
    {
        var who = avatar.Object;
        foreach (string name in _had.GetValueOrDefault(who, []).Except(names))
        {
            if (!avatar.IsOwn && Find(name) is { } left)
            {
                TakeFrom(who, left);
            }
        }

        _had[who] = names;
        foreach (string name in names)
        {
            // The own avatar may have let go of it since.
            if (Find(name) is { } thing && (!avatar.IsOwn || Claims.IsWantedBy(thing, who)))
            {
                Claims.Settle(thing, who);
                if (!avatar.IsOwn && Claims.HolderOf(thing) == who)
                {
                    Show(who.Get<ThirdPersonCharacter>()!, thing);
                }
            }
        }
    }

    /// <summary>Somebody is about to go: what they had stays.</summary>
    internal void SayGoodbye(SceneObject who)
    {
        _had.Remove(who, out string[]? names);
        foreach (string name in names ?? [])
        {
            if (Find(name) is { } left)
            {
                TakeFrom(who, left);
            }
        }
    }

    protected override void OnWake()
    {
        foreach (var it in World.All<Seat>().Select(static s => s.Object).Concat(World.All<RigidBody>().Select(static b => b.Object)))
        {
            var at = it.Transform.Position;
            string name = string.Create(CultureInfo.InvariantCulture, $"{it.Name} {at.X:0.0} {at.Y:0.0} {at.Z:0.0}");
            if (_things.TryAdd(name, it))
            {
                _names[it] = name;
            }
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (_hasChanged && Avatar.Own(World) is { } own)
        {
            _hasChanged = !World.Do(new HaveThings([.. _names.Where(n => !n.Key.IsDestroyed && Claims.IsWantedBy(n.Key, own.Object)).Select(static n => n.Value)]));
        }
    }

    private static void TakeFrom(SceneObject who, SceneObject thing)
    {
        Claims.Leave(thing, who);
        Engagements.Of(who).Lose(thing);
    }

    /// <summary>What somebody else takes goes along with them.</summary>
    private static void Show(ThirdPersonCharacter body, SceneObject thing)
    {
        if (thing.Get<ShoppingCartItself>() is not null)
        {
            body.pushShoppingCart(thing);
        }
        else if (CarriedTool.Of(thing) is not null)
        {
            body.Object.Get<ToolBelt>()?.PickUp(thing);
        }
        else if (thing.Get<RigidBody>() is not null)
        {
            body.pickUpItem(thing.Transform);
        }
    }
}
