/*
 * Lets the player call straw puppets, finish them and send them home. OfferByChance decides by lot
 * whether a finishing move is offered for a puppet; _offered and _move keep that offer, MapHud
 * shows it, and Finish carries it out if the player is near enough. OnFrame drops the offer once
 * the puppet is ending, out of life or gone. Calling removes the old puppets first, and in a room
 * both calling and sending home are for the host alone. PuppetLesson waits for the three Has
 * properties, which never go back to false.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

[PartOf(Home.OwnAvatar)]
public sealed class PuppetPlay : AvatarPart, IPuppetOpponent
{
    internal const string FinishKey = "Finish";

    // Metres ahead of the player and to the side.
    private static readonly Vector2[] SpotForOne = [new(7f, 0f)], SpotsForSix = [new(7f, 0f), new(7f, 6f), new(7f, -6f), new(14f, 0f), new(14f, -6f), new(14f, 6f)];

    private const float WallGapMetres = 1f;

    /// <summary>
    /// Leaves out people, so that only other things shorten the way to a puppet's place in Call.
    /// </summary>
    private static readonly int SolidLayers = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private Puppet? _offered;
    private int _move = 1;
    private bool _isAlwaysOffered, _hasExplainedFollowing;

    internal const string HomeTitle = "Send straw puppets home";

    internal static string CallTitle => EditionHas.PaintFights ? "Call six straw puppets" : "Call a straw puppet";

    public bool ShowsParts { get; private set; }

    internal bool HasCalled { get; private set; }

    internal bool HasWeakened { get; private set; }

    internal bool HasFinished { get; private set; }

    void IPuppetOpponent.OfferByChance(Puppet puppet)
    {
        ExplainFollowing();
        HasWeakened |= puppet.Left < puppet.Most / 2;
        // One offer at a time: while the offered puppet still stands, hits on this or another
        // puppet draw no new lot.
        if (_offered is { IsDestroyed: false, IsEnding: false } || puppet.Left <= 0)
        {
            return;
        }

        int left = (int)(puppet.Left * 100f / Math.Max(1, puppet.Most));
        var random = World.Random;
        // The less life is left, the likelier the offer. At 30 percent left the chance is 69/100 *
        // 68/99 * 1/4, about 12 percent; from 98 percent upwards it is zero.
        if (_isAlwaysOffered || (random.Next(100) > left && random.Next(99) > left && random.Next(4) == 0))
        {
            // An offer counts as weakening even above half of the life points, so the lesson
            // doesn't lag behind the "Finish" button.
            HasWeakened = true;
            (_offered, _move) = (puppet, random.Next(1, FinishingMove.All.Count + 1));
            AudioManagerArchive.Instance.Play("MagicBuffAttack01");
            Offer();
        }
    }

    public void ExplainFollowing()
    {
        if (!_hasExplainedFollowing)
        {
            _hasExplainedFollowing = true;
            World.Interface.Notice("The puppet only follows you and never hits back. \"Tools\" in \"Sparring\" can send it home");
        }
    }

    /// <summary>
    /// Move numbers begin at 1, the list at 0.
    /// </summary>
    private void Offer() => World.Interface.Screen<MapHud>()?.Offer(FinishKey, $"Finish: \"{FinishingMove.All[_move - 1].Title}\"", Finish);

    /// <summary>
    /// An offer already on show is made again, because its text names the move.
    /// </summary>
    private void Choose(FinishingMove move)
    {
        _move = move.Number;
        if (_offered is not null)
        {
            Offer();
        }
    }

    protected override void OnFrame(float seconds)
    {
        // Finish leaves _offered set, so the field and the button are cleared here, together.
        if (_offered is { } puppet && (puppet.IsDestroyed || puppet.IsEnding || puppet.Left <= 0))
        {
            _offered = null;
            World.Interface.Screen<MapHud>()?.Withdraw(FinishKey);
        }
    }

    /// <summary>
    /// Finish reads _offered without a null check, so its menu entry depends on this.
    /// </summary>
    private bool CanFinish => _offered is { IsDestroyed: false };

    [MenuAction("BLASTER", "V4", When = nameof(CanFinish))]
    private void Finish()
    {
        var puppet = _offered!;
        if (Vector3.Distance(puppet.Transform.Position, Transform.Position) > EndPuppet.ReachMetres)
        {
            Tell("Go nearer to the puppet");
            Offer();
        }
        else
        {
            HasFinished = true;
            // A puppet without a NetView, as outside a room, goes by the id 0.
            World.Do(new EndPuppet(puppet.Object.Get<NetView>()?.Id ?? 0, _move));
        }
    }

    [MenuRows("BLASTER", "V1", Order = 1)]
    [MenuRows("UTIL_LVL2_FIGHT", "V1", Order = 2)]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        new(CallTitle, Call, "person"),
        .. World.Live<Puppet>().Count > 0 ? [new ActionRow(HomeTitle, SendHome, "home")] : Array.Empty<ActionRow>(),
        ActionRow.To("How to finish a puppet", Moves, "smile"),
    ];

    private IReadOnlyList<ActionRow> Moves() =>
    [
        new("See what each part can take", () => ShowsParts = !ShowsParts, "search") { IsTicked = () => ShowsParts },
        new("Offer it after each hit", () => _isAlwaysOffered = !_isAlwaysOffered, "star") { IsTicked = () => _isAlwaysOffered },
        .. FinishingMove.All.Select(m => new ActionRow(m.Title, () => Choose(m), "smile") { IsTicked = () => _move == m.Number }),
    ];

    internal void Call()
    {
        // Removing first means that a second call replaces the puppets instead of adding to them.
        // A guest in a room gets false and calls none.
        if (!RemovePuppets())
        {
            return;
        }

        HasCalled = true;
        var room = Room;

        // Uses the direction of the camera, not of the avatar, so that the player sees the puppets arrive.
        var ahead = Vector3.Normalize((UIOptions.Instance.mainCamera1?.Transform.Forward ?? Transform.Forward) with { Y = 0f });
        // Level and at right angles to ahead: (0, 0, 1) gives (-1, 0, 0), so the spot (7, 6) lies
        // at (-6, 0, 7) from the player.
        var aside = new Vector3(-ahead.Z, 0f, ahead.X);
        var chest = Transform.Position + Vector3.UnitY;
        foreach (var spot in EditionHas.PaintFights ? SpotsForSix : SpotForOne)
        {
            var way = (ahead * spot.X) + (aside * spot.Y);
            // Looks from 1 m above the player's position. A wall at 5 m leaves 4 m of way; one
            // nearer than the gap leaves 0, never a negative way that would put the puppet behind
            // the player.
            float free = World.Get<PhysicsWorld>().Raycast(chest, way, out var wall, way.Length(), SolidLayers) ? MathF.Max(0f, wall.Distance - WallGapMetres) : way.Length();
            var place = Acts.FreeSpot(World, Transform.Position + (Vector3.Normalize(way) * free), 2f);
            var turn = Angles.Look((Transform.Position - place) with { Y = 0f });
            if (room is not null)
            {
                room.Make(PuppetTemplate.Name, place, turn, ofRoom: true);
            }
            else
            {
                World.Spawn(PuppetTemplate.Name, place, turn);
            }
        }
    }

    public void SendHome()
    {
        if (RemovePuppets())
        {
            Tell("The straw puppets have gone home");
        }
    }

    /// <summary>
    /// Null outside a room, which sends Call and RemovePuppets down their local paths.
    /// </summary>
    private RoomWorld? Room => World.Room?.Room is null ? null : World.First<RoomWorld>();

    private bool RemovePuppets()
    {
        ActionMenu.Instance.CloseList();
        if (World.Room is { Room: not null, IsMaster: false } client)
        {
            Tell($"Only the host can do this: \"{client.Master?.Name}\"");
            return false;
        }

        foreach (var old in World.All<Puppet>())
        {
            World.Spawn("Splatter Items/CONFETTI_SMALL", old.Transform.Position + Vector3.UnitY);
            // Puppets with a NetView get their confetti here too, but are left for the loop below,
            // which removes them through the room.
            if (old.Object.Get<NetView>() is null)
            {
                old.Object.Destroy();
            }
        }

        // The copy keeps the loop independent of changes that Remove makes to the views.
        foreach (var view in Room?.Views.Where(static v => v.Object.Get<Puppet>() is not null).ToArray() ?? [])
        {
            Room!.Remove(view);
        }

        return true;
    }
}
