using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.Social;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Players whom this player doesn't want to see, by their accounts, until the game ends. What they do goes on unseen and unheard. Whom the player has
/// blocked is among them from the first moment.
/// </summary>
public sealed class HiddenPlayers : WorldSystem
{
    /// <summary>Metres from a player within which sounds and stars come from what they do.</summary>
    private const float Around = 3f;

    private const float LookEvery = 1f;

    private readonly HashSet<long> _accounts = [], _blocked = [];
    private float _untilLook;

    public bool Contains(long account) => _accounts.Contains(account);

    public bool Contains(Avatar avatar) =>
        _accounts.Count > 0 && !avatar.IsOwn && avatar.Object.Get<NetView>()?.Owner is { } owner && _accounts.Contains(owner.Account);

    /// <summary>Hides somebody, or shows them again.</summary>
    public void Toggle(RoomPlayer player)
    {
        if (!_accounts.Remove(player.Account))
        {
            _accounts.Add(player.Account);
        }
        else if (Avatar.Of(World, player.Number) is { } avatar)
        {
            Show(avatar, true);
        }

        World.Get<Speaker>().IsSilent = _accounts.Count > 0 ? IsTheirs : null;
    }

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f && World.Room is { Room: not null } room)
        {
            _untilLook = LookEvery;
            foreach (var player in room.Players)
            {
                FollowBlock(player);
            }
        }

        if (_accounts.Count > 0)
        {
            // Again and again, since they may put on or take up something new.
            foreach (var avatar in World.All<Avatar>().Where(Contains))
            {
                Show(avatar, false);
            }

            // What bursts once doesn't come again; what goes on there, such as a fountain, has nothing to do with them.
            foreach (var burst in World.All<ParticleEmitter>().Where(e => e is { Rate: 0f, Enabled: true } && IsTheirs(e.Transform.Position)))
            {
                burst.Enabled = false;
            }
        }
    }

    /// <summary>Hides whom the player has blocked since, and shows who isn't blocked any more. In between the player may look at them all the same.</summary>
    private void FollowBlock(RoomPlayer player)
    {
        bool isBlocked = Acquaintances.Instance.IsBlocked(player.Account);
        if ((isBlocked ? _blocked.Add(player.Account) : _blocked.Remove(player.Account)) && isBlocked != Contains(player.Account))
        {
            Toggle(player);
        }
    }

    /// <summary>Whether nobody else is as near to a place.</summary>
    private bool IsTheirs(Vector3 place)
    {
        Avatar? nearest = null;
        float near = Around * Around;
        foreach (Avatar avatar in World.Live<Avatar>())
        {
            float far = Vector3.DistanceSquared(avatar.Transform.Position, place);
            (nearest, near) = far < near ? (avatar, far) : (nearest, near);
        }

        return nearest is not null && Contains(nearest);
    }

    /// <summary>Their pets go with them, and what they have called to ride or push: it could stand in a doorway.</summary>
    private void Show(Avatar who, bool shows)
    {
        Visibility.Show(who.Object, shows);
        who.Object.Get<CharacterBody>()?.IsPassable = !shows;
        foreach (var pet in World.All<PetFollower>().Where(p => p.Owner == who.Object))
        {
            Visibility.Show(pet.Object, shows);
        }

        foreach (var ride in World.All<Carrier>().Where(c => c.Caller is { } caller && caller.Number == who.Player))
        {
            Visibility.Show(ride.Object, shows);
            foreach (var body in ride.Object.AllBelow<CharacterBody>())
            {
                body.IsPassable = !shows;
            }
        }
    }
}
