using System.Globalization;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Game.Social;
using Kobura.Game.Story;
using Kobura.Protocol.Bag;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Things;

namespace Kobura.Game.Economy;

/// <summary>
/// The visible data of a player besides clothes, such as sign, status and gear. The server sends it, so that players can't show things that they don't own.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class Presence : AvatarPart
{
    private const string RightHand = "RightHand", LeftHand = "LeftHand";

    /// <summary>Place for gear in a hanging arm: a blade points to the ground there, not through the face.</summary>
    private const string Lowered = "RightHand/swings";

    // Seconds after a blow for which gear stays in the hands in peaceful places.
    private const double Drawn = 8d;

    private GearKind? _hand, _otherHand;
    private bool _mayBeEmpty;
    private bool _isToTell;
    private Equipment? _hands;
    private Routine? _renewing, _asking;
    private double _swungUntil = double.NegativeInfinity;

    /// <summary>The text above the avatar; null until it is loaded.</summary>
    public NameTag? Tag { get; private set; }

    public string Status { get; private set; } = "";

    /// <summary>Total values of the player's gear in a fight.</summary>
    public GearTotals Gear { get; private set; }

    /// <summary>Whether the player holds a weapon from the bag.</summary>
    public bool IsArmed => _hand?.IsWeapon == true && Object.Get<Equipment>()?.IsAtHand(RightHand) == true;

    /// <summary>Whether the weapon in the hand needs both hands.</summary>
    public bool HoldsBig => _hand?.IsBig == true;

    /// <summary>Whether gear is put away: in peaceful places, and in talks, where a shield would hide the face.</summary>
    private bool IsAtPeace => (World.Time.Now > _swungUntil && World.ActiveScene.Name is AllStaticMemberVariable.SCENE_GIRL_QZ or OwnIsland.Name)
        || Engagements.Does(Engagements.Talking);

    private static bool IsMystery => EditionHas.Mysteries;

    /// <summary>Puts gear into a person's hands; null for none.</summary>
    public static void Hold(SceneObject? who, GearKind? hand, GearKind? otherHand, string place = RightHand)
    {
        if (who?.GetOrAdd<Equipment>() is { } equipment)
        {
            var held = hand is null ? null : who.World.Spawn(GearThings.TemplateOf(hand));
            if (hand is { IsWeapon: true } && (hand.IsBig || place != Lowered))
            {
                held!.Add(new RaisedHandle { NeedsBoth = hand.IsBig });
            }

            equipment.Put(place, held);
            equipment.Put(LeftHand, otherHand is null ? null : who.World.Spawn(GearThings.TemplateOf(otherHand)));
        }
    }

    /// <summary>Gives the avatar of the start menu the gear that its player holds in maps.</summary>
    public static void ShowInMenu(Component startScene) =>
        WebApi.Ask(startScene, "getPresence", [new("user_name", AllStaticMemberVariable.MP_PLAYERS_USER_NAME)], reply =>
        {
            if (reply.IsOk && !IsMystery)
            {
                Hold(Avatar.Own(startScene.World)?.Object, GearKind.Find(reply[3]), GearKind.Find(reply[4]), Lowered);
            }
        });

    internal void Ask(string player)
    {
        _asking?.Stop();
        _asking = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            if (!IsOwn)
            {
                yield return Wait.Until(World.Get<FetchPace>().Take);
            }

            WebApi.Ask(this, "getPresence", [new("user_name", player)], reply => Show(player, reply));
        }
    }

    private void Show(string player, ApiReply reply)
    {
        if (reply.IsOk)
        {
            Tag = new NameTag(player, reply[6], reply[1], NameColors.Read(reply[9]) ?? NameColors.Usual)
            {
                Stars = int.TryParse(reply[8], CultureInfo.InvariantCulture, out int stars) ? stars : 0,
            };
            Status = reply[2];
            Object.Get<Pedestal>()?.Show(int.TryParse(reply[5], CultureInfo.InvariantCulture, out int pedestal) ? pedestal : 0);
            if (EditionHas.GearInHands)
            {
                // At the paint range the hands must be free for a blaster.
                (_hand, _otherHand, Gear) = IsMystery || World.ActiveScene.Name == AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE
                    ? default
                    : (GearKind.Find(reply[3]), GearKind.Find(reply[4]), reply[7].Length > 0 ? JsonSerializer.Deserialize<GearTotals>(reply[7]) : default);
                TakeUp();
            }
        }
    }

    /// <summary>Takes the gear out for some seconds, for this blow and the next ones.</summary>
    internal void Draw() => _swungUntil = World.Time.Now + Drawn;

    /// <summary>Makes all players in the room reload this player's data. Quick changes are sent together.</summary>
    public static void Renew(World world) => Avatar.Own(world)?.Object.Get<Presence>()?._isToTell = true;

    /// <summary>Makes all players reload this player's data once the server has stored the change.</summary>
    internal void RenewAfter(Func<bool> isSaving)
    {
        _renewing?.Stop();
        _renewing = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.Until(() => !isSaving());
            Renew(World);
        }
    }

    protected override void OnStart()
    {
        _isToTell = IsOwn;
    }

    /// <summary>Sends changes, puts the gear away in peace, and takes it up again when other things have left the hands empty.</summary>
    protected override void OnFrame(float seconds)
    {
        _isToTell = _isToTell && !World.Do(new ShowPresence());
        if (Tag is { } tag && Object.Get<Avatar>()?.Name is { Length: > 0 } name && name != tag.Name)
        {
            Tag = tag with { Name = name };
        }

        _hands?.IsPutAway = (_hand ?? _otherHand) is not null && IsAtPeace;
        if (_mayBeEmpty)
        {
            _mayBeEmpty = false;
            if ((_hand ?? _otherHand) is not null && _hands!.At(RightHand) is null && _hands.At(LeftHand) is null)
            {
                TakeUp();
            }
        }
    }

    protected override void OnDestroy() => _hands?.Changed -= Look;

    private void Look() => _mayBeEmpty = true;

    private void TakeUp()
    {
        if (_hands is null)
        {
            _hands = Object.GetOrAdd<Equipment>();
            _hands.Changed += Look;
        }

        Hold(Object, _hand, _otherHand);
        Body.m_EquippedWithKatana = IsArmed;
    }
}
