using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Players whom this player doesn't want to see, by their accounts, until the game ends. What they do goes on unseen and unheard. Whom the player has
/// blocked is among them from the first moment.
/// </summary>
public sealed class HiddenPlayers : WorldSystem
{
    /// <summary>Metres from a player within which sounds and stars can come from what they do.</summary>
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
            PartFrom(player);
            CanvasLoggerManager.Instance.Forget(player.Name);
        }
        else
        {
            ShowCalled(player, true);
            foreach (var (it, _) in Made().Where(m => m.By.Made.Owner == player.Number))
            {
                Visibility.ShowAll(it, true);
            }

            if (Avatar.Of(World, player.Number) is { } avatar)
            {
                Show(avatar, true);
            }
        }

        if (Avatar.Of(World, player.Number) is { } there)
        {
            World.First<RoomThings>()?.LookAgain(there);
        }

        World.Get<Speaker>().IsSilent = _accounts.Count > 0 ? IsTheirs : null;
        World.Interface.IsUnwanted = _accounts.Count > 0 ? NamesThem : null;
    }

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f && GameState.IsRunning && World.Room is { } room)
        {
            _untilLook = LookEvery;
            foreach (var player in room.Players)
            {
                FollowBlock(player);
            }
        }
    }

    /// <summary>Again and again, since they may put on, take up or throw something new, and before any of it shows.</summary>
    protected override void OnLateFrame(float seconds)
    {
        if (_accounts.Count == 0)
        {
            return;
        }

        foreach (var avatar in World.All<Avatar>().Where(Contains))
        {
            Show(avatar, false);
        }

        foreach (var player in World.Room?.Players.Where(p => _accounts.Contains(p.Account)) ?? [])
        {
            ShowCalled(player, false);
        }

        foreach (var (it, by) in Made())
        {
            if (by.Owner is { } maker && Contains(maker.Account))
            {
                Visibility.ShowAll(it, false);
            }
        }

        // What bursts once doesn't come again.
        foreach (var burst in World.All<ParticleEmitter>().Where(e => e is { Rate: 0f, Enabled: true } && IsTheirs(e)))
        {
            burst.Enabled = false;
        }
    }

    /// <summary>
    /// All that players have made outside of their avatars, such as what they throw, paint or write. People and animals go their own ways, and
    /// whatever the room knows belongs to whom it says.
    /// </summary>
    private IEnumerable<(SceneObject It, NetView By)> Made()
    {
        foreach (var it in World.Roots)
        {
            if (it.Maker?.GetAbove<NetView>() is { } by && it.Get<NetView>() is null && it.Get<CharacterBody>() is null)
            {
                yield return (it, by);
            }
        }
    }

    /// <summary>Nobody is carried, led or taken for a ride by somebody whom they don't want to see.</summary>
    private void PartFrom(RoomPlayer player)
    {
        if (Avatar.Own(World)?.Object is not { } own)
        {
            return;
        }

        own.Get<Invitations>()?.StopWith(player.Account);
        if (own.Get<Rider>() is { Carrier: { } ride } rider
            && (ride.Caller == player || (Avatar.Of(World, player.Number) is { } them && RidingAlong.Of(them) == ride)))
        {
            rider.GetOff();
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

    // What goes on there, such as a fountain, has nothing to do with them.
    private bool IsTheirs(Voice sound) => HaveMade(sound.Maker) ?? (!sound.Loops && MayHaveMade(sound.Place!.Value));

    private bool IsTheirs(ParticleEmitter burst) => HaveMade(burst.Object) ?? MayHaveMade(burst.Transform.Position);

    /// <summary>What is read on behalf of others and names them, be it for what they call themselves.</summary>
    private bool NamesThem(string text) =>
        World.Acting?.GetAbove<NetView>()?.Owner is { } owner && Contains(owner.Account) && text.Contains($"\"{owner.Name}\"", StringComparison.Ordinal);

    /// <summary>Whether hidden players have made what comes from there, or have made what it comes from; null if nobody knows who has.</summary>
    private bool? HaveMade(SceneObject? maker)
    {
        for (; maker is not null; maker = maker.Maker)
        {
            if (maker.GetAbove<NetView>()?.Owner is { } owner)
            {
                return Contains(owner.Account);
            }

            if (maker.GetAbove<CharacterBody>() is not null)
            {
                return false;
            }
        }

        return null;
    }

    /// <summary>Whether hidden players are near to a place, and nobody else is.</summary>
    private bool MayHaveMade(Vector3 place)
    {
        bool areNear = false;
        foreach (Avatar avatar in World.Live<Avatar>())
        {
            if (Vector3.DistanceSquared(avatar.Transform.Position, place) < Around * Around)
            {
                if (!Contains(avatar))
                {
                    return false;
                }

                areNear = true;
            }
        }

        return areNear;
    }

    /// <summary>Their pets go with them.</summary>
    private void Show(Avatar who, bool shows)
    {
        Visibility.ShowAll(who.Object, shows);
        who.Object.Get<CharacterBody>()?.IsPassable = !shows;
        foreach (var pet in World.All<PetFollower>().Where(p => p.Owner == who.Object))
        {
            Visibility.ShowAll(pet.Object, shows);
        }
    }

    /// <summary>So does what they have called, such as something to ride or push, also where they have no avatar: it could stand in a doorway.</summary>
    private void ShowCalled(RoomPlayer who, bool shows)
    {
        foreach (var it in World.All<NetView>().Where(v => v.Made.Owner == who.Number && v.Object.Get<Avatar>() is null).Select(static v => v.Object))
        {
            Visibility.ShowAll(it, shows);
            foreach (var body in it.AllBelow<CharacterBody>())
            {
                body.IsPassable = !shows;
            }

            if (it.Get<ShoppingCartItself>() is { IsPushed: false })
            {
                Loose.Solidify(it, shows);
            }
        }
    }
}
