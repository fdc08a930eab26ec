/*
 * Carries a player's deeds to the other games in the room and runs the deeds that come from them.
 * Do checks a deed, then runs it at once without a room, queues it for a signature, or passes it
 * to Send. Calls from the room enter through Hear and Take, which rebuild the deed and check it
 * against this game's own state. OnFrame sends what has been signed and retries calls that came
 * too soon. Share connects all this to a client and clears what was kept for the last one.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

/// <summary>Runs deeds here and in the other games, and drops deeds that their <see cref="DeedAttribute"/> forbids.</summary>
public sealed class RoomDeeds : WorldSystem
{
    /// <summary>The network can deliver two deeds closer together than they were sent.</summary>
    private const double ToleranceSeconds = 2;

    /// <summary>
    /// Pauses for received deeds whose rule has none. IsTime takes them only with a hurry above 0,
    /// so a player's own deeds without a pause aren't limited.
    /// </summary>
    private const double DefaultPauseSeconds = 0.2, DefaultStayingPauseSeconds = 0.5;

    private const float LagMetres = 3f;

    // By account instead of player number, since a returning player gets another number.
    private readonly Dictionary<(long Account, string Deed), double> _nextAllowed = [];

    // Received deeds that stay, but came too soon: the last one for each player, deed and object. They run a little later.
    private readonly Dictionary<(int Player, string Deed), Dictionary<int, RemoteCall>> _early = [];

    /// <summary>
    /// What to send again for each deed and object; a newer deed with the same key replaces the
    /// older. IsHeard turns false when a send fails for lack of a connection or ForgetHeard runs,
    /// and TellUnheard repeats just those.
    /// </summary>
    private readonly Dictionary<(string Deed, int Thing), (Action Tell, bool IsHeard)> _staying = [];

    private readonly Queue<(Task<string?> Signature, RoomDeed Deed)> _unsigned = [];

    /// <summary>Null without a room.</summary>
    public RoomsClient? Client { get; private set; }

    /// <summary>The room that the player is joining. Until its map is ready, deeds run only in this game.</summary>
    public RoomsClient? JoiningRoom { get; set; }

    /// <summary>Seconds on the clock that all players of the room share; without a room, on this game's own clock.</summary>
    public double Now => Client is { Room: not null } room ? room.ServerSeconds : World.Time.Now;

    public DeedSignatures Signatures { get; set; } = new();

    public void Share(RoomsClient? client)
    {
        Client?.Called -= Hear;
        Client?.ConnectionBack -= TellUnheard;
        Client?.PlayerForgotten -= ForgetHeard;
        Client = client;
        Client?.Called += Hear;
        Client?.ConnectionBack += TellUnheard;
        Client?.PlayerForgotten += ForgetHeard;
        if (client is not null)
        {
            Signatures.Prepare();
        }

        // Tell reads Client when it runs, so an entry left from the last room would go to the new
        // one.
        _staying.Clear();
        _nextAllowed.Clear();
        _early.Clear();
        _unsigned.Clear();
    }

    public bool Do(RoomDeed deed)
    {
        var kind = DeedKind.Of(deed);
        var me = Client?.Room is null ? null : Client.Me;
        var by = new Doer(World, Avatar.Own(World), me, IsMe: true);
        if (World.Get<HouseRules>().WhyNot(kind.Rule.Custom) is { } refusal)
        {
            World.Interface.Notice(refusal);
            return false;
        }

        // Rebuilds the deed from its arguments as Read does for a received one, so a deed that
        // can't be rebuilt is neither run nor sent.
        if (kind.Make(kind.Arguments(deed)) is null)
        {
            World.Log.Error($"\"{kind.Rule.Name}\" holds what the others wouldn't take");
            return false;
        }

        // IsTime comes last because it starts the pause: a deed out of reach costs none. With
        // BurstSize 3 and a pause of 1 second the hurry is 2, so three deeds pass at once and the
        // fourth has to wait a second.
        if (!IsAllowed(kind.Rule, deed, by, 0f) || !IsTime(kind.Rule, me, (kind.Rule.BurstSize - 1) * kind.Rule.PauseSeconds))
        {
            return false;
        }

        if (me is null)
        {
            Happen(deed, by);
        }
        else if (kind.Rule.Signed)
        {
            _unsigned.Enqueue((Signatures.Ask(kind.Rule.Name, DeedKind.Target(kind.Arguments(deed))), deed));
        }
        else
        {
            Send(kind, deed, kind.Arguments(deed));
        }

        return true;
    }

    protected override void OnFrame(float seconds)
    {
        // Stops at the first unanswered signature, even if later ones are there, so signed deeds
        // go out in the order they were done. Reading Result can't block after IsCompleted.
        while (_unsigned.TryPeek(out var next) && next.Signature.IsCompleted)
        {
            _unsigned.Dequeue();
            if (Client?.Room is null)
            {
                continue;
            }

            if (next.Signature.Result is { } signed)
            {
                var kind = DeedKind.Of(next.Deed);
                Send(kind, next.Deed, [.. kind.Arguments(next.Deed), signed]);
            }
            else
            {
                World.Interface.Notice("The server can't be reached. Try it again", Roles.Failure);
            }
        }

        if (_early.Count > 0)
        {
            // One call for each player and deed in a frame. It is taken out before Hear, since
            // Take stores it again if it is still too early; the loop needs a copy for the same
            // reason.
            foreach (var (key, calls) in _early.ToArray())
            {
                var (thing, call) = calls.First();
                calls.Remove(thing);
                if (calls.Count == 0)
                {
                    _early.Remove(key);
                }

                Hear(call);
            }
        }
    }

    private void Happen(RoomDeed deed, Doer by)
    {
        // Other code asks World.Acting whose deed is running, such as HiddenPlayers for notices.
        // The former value comes back even after an exception, and after a deed done within a
        // deed.
        var before = World.Acting;
        World.Acting = by.Avatar?.Object;
        try
        {
            deed.Happen(by);
        }
        finally
        {
            World.Acting = before;
        }
    }

    private void Send(DeedKind kind, RoomDeed deed, List<object?> arguments)
    {
        var rule = kind.Rule;
        var key = (rule.Name, deed.Thing);
        if (rule.Stays)
        {
            // Stored before Tell, because the answer looks for this entry.
            _staying[key] = (Tell, true);
        }

        Tell();
        // A deed in turn goes to all, the sender included, and runs here only when Take gets it
        // back. Others run at once, after Tell, so that deeds done inside Happen are sent later
        // than this one.
        if (!rule.InTurn)
        {
            Happen(deed, new Doer(World, Avatar.Own(World), Client!.Me, IsMe: true));
        }

        void Tell() => Client!.Call(rule.InTurn ? CallTarget.All : deed.To, rule.Name, arguments, rule.Stays, deed.Thing, Hear);

        void Hear(RoomRefusal answer)
        {
            // A deed that stays is sent again when a broken connection is back.
            if (answer == RoomRefusal.NotConnected && rule.Stays)
            {
                // Each Send has its own Tell, so a late answer to an older deed doesn't mark the
                // newer one under the same key as unheard.
                if (_staying.GetValueOrDefault(key).Tell == Tell)
                {
                    _staying[key] = (Tell, false);
                }
            }
            else if (answer != RoomRefusal.None)
            {
                _staying.Remove(key);
                deed.Refused(World, answer);
            }
        }
    }

    private void ForgetHeard()
    {
        foreach (var key in _staying.Keys.ToArray())
        {
            _staying[key] = (_staying[key].Tell, false);
        }
    }

    private void TellUnheard()
    {
        foreach (var (key, (tell, isHeard)) in _staying.ToArray())
        {
            if (!isHeard)
            {
                // Marked before telling, so that an answer of NotConnected can set it back to
                // false.
                _staying[key] = (tell, true);
                tell();
            }
        }
    }

    private void Hear(RemoteCall call)
    {
        try
        {
            // An exception in one deed is logged here and doesn't keep OnFrame from the remaining
            // early calls.
            Take(call);
        }
        catch (Exception e)
        {
            World.Log.Error($"What {call.Sender.Name} told with \"{call.Name}\" failed", e);
        }
    }

    private void Take(RemoteCall call)
    {
        // A call that waited in _early can outlast its sender's stay in the room.
        if (Client!.Players.All(p => p != call.Sender))
        {
            return;
        }

        bool isMe = call.Sender == Client.Me;
        var by = new Doer(World, Avatar.Of(World, call.Sender.Number), call.Sender, isMe);

        // Delayed deeds are stored by the call's object, so a call must not name another object than its deed.
        if (Read(call) is not ({ } kind, { } deed) || (call.ObjectId != 0 && call.ObjectId != deed.Thing) || (!isMe && !IsAllowed(kind.Rule, deed, by, LagMetres)))
        {
            World.Log.WarnOnce($"{call.Sender.Name} did {(DeedKind.Named(call.Name) is null ? "something" : $"\"{call.Name}\"")}, which isn't allowed");
            return;
        }

        // The player's own calls were checked and timed in Do. A deed that came too soon is
        // dropped unless it stays, for then its result would be missing here for good.
        if (isMe || kind.Rule.IsLimitedByServer || IsTime(kind.Rule, call.Sender, ToleranceSeconds))
        {
            Happen(deed, by);
        }
        else if (kind.Rule.Stays)
        {
            var key = (call.Sender.Number, call.Name);
            (_early.TryGetValue(key, out var calls) ? calls : _early[key] = [])[call.ObjectId] = call;
        }
    }

    private (DeedKind? Kind, RoomDeed? Deed) Read(RemoteCall call)
    {
        var arguments = call.Arguments;
        if (DeedKind.Named(call.Name) is not { } kind)
        {
            return default;
        }

        if (kind.Rule.Signed)
        {
            if (arguments.Count == 0 || arguments[^1] is not string signature)
            {
                return default;
            }

            // Send put the signature last. Without it, the arguments give the same target that Do
            // asked the signature for.
            arguments = [.. arguments.SkipLast(1)];
            if (!Signatures.Accept(signature, call.Sender.Name, call.Name, DeedKind.Target(arguments), Client!.ServerDateUtc))
            {
                return default;
            }
        }

        return (kind, kind.Make(arguments));
    }

    private bool IsAllowed(DeedAttribute rule, RoomDeed deed, Doer by, float ahead)
    {
        if (World.Get<HouseRules>().WhyNot(rule.Custom) is not null)
        {
            return false;
        }

        // Without a client both sides are null, so a player alone passes; OwnThing below is
        // likewise skipped without a player.
        if (rule.MasterOnly && by.Player != Client?.Master)
        {
            return false;
        }

        if (rule.OwnThing && by.Player is { } player && (!Client!.Objects.TryGetValue(deed.Thing, out var thing) || thing.OwnerNumber != player.Number))
        {
            return false;
        }

        // A reach of 0 means no limit; otherwise a missing avatar or place refuses. A reach of 2
        // metres allows less than 3 for the player's own deed and less than 6 for a received one.
        return rule.ReachMetres == 0f
            || (by.Avatar is { } avatar && deed.Where(World) is { } place && Vector3.Distance(avatar.Transform.Position, place) < rule.ReachMetres + 1f + ahead);
    }

    /// <summary>Whether the player may do such a deed now. If so, this call starts the pause before the next one.</summary>
    private bool IsTime(DeedAttribute rule, RoomPlayer? player, double hurry)
    {
        double every = rule.PauseSeconds > 0f || hurry == 0 ? rule.PauseSeconds : rule.Stays ? DefaultStayingPauseSeconds : DefaultPauseSeconds;
        if (every == 0)
        {
            return true;
        }

        var key = (player?.Account ?? 0, rule.Name);
        double now = World.Time.RealNow;
        double next = _nextAllowed.GetValueOrDefault(key);
        if (now + hurry < next)
        {
            return false;
        }

        // Each deed moves the next time on by a full pause, so hurry can be used up but not
        // renewed by haste. At 0.5 seconds and a tolerance of 2, five calls pass at one moment and
        // the sixth is early.
        _nextAllowed[key] = Math.Max(now, next) + every;
        return true;
    }
}
