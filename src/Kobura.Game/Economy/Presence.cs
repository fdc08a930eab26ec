/*
 * Fetches a player's sign, status, pedestal and hand gear from the server and puts them on the
 * avatar. Ask sends the request, Show stores the reply, and TakeUp places the gear in the hands.
 * OnFrame does the continuing work: it announces the own presence until that succeeds, follows a
 * changed name, puts weapons away in peaceful places and takes the gear up again once both hands
 * are empty. The static methods serve callers that have no Presence at hand, such as the start
 * scene.
 */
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
/// A player's visible data besides clothes, such as sign, status and gear. It comes from the server, so that players show only what they own.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class Presence : AvatarPart
{
    private const string RightHand = "RightHand", LeftHand = "LeftHand";

    /// <summary>Place where a blade points to the ground while the arm hangs. In <see cref="RightHand"/> it would point at the face.</summary>
    private const string LoweredHand = "RightHand/swings";

    private const double WeaponDrawnSeconds = 8d;

    private GearKind? _hand, _otherHand;
    /// <summary>
    /// Set by the Equipment event and handled in the next OnFrame.
    /// </summary>
    private bool _handsChanged;
    private bool _isUnsent;
    private Equipment? _hands;
    private Routine? _renewing, _asking;
    /// <summary>
    /// Negative infinity means that the weapon was never drawn, so any time is later.
    /// </summary>
    private double _drawnUntil = double.NegativeInfinity;

    /// <summary>Null until it is loaded.</summary>
    public NameTag? Tag { get; private set; }

    public string Status { get; private set; } = "";

    public GearTotals Gear { get; private set; }

    public bool IsArmed => _hand?.IsWeapon == true && Object.Get<Equipment>()?.IsAtHand(RightHand) == true;

    public bool HoldsBigWeapon => _hand?.IsTwoHanded == true;

    /// <summary>
    /// Peace needs both a calm scene and 8 seconds since the last Draw, but talking alone is enough
    /// in any scene.
    /// </summary>
    private bool IsAtPeace => (World.Time.Now > _drawnUntil && World.ActiveScene.Name is AllStaticMemberVariable.SCENE_GIRL_QZ or OwnIsland.Name)
        || Engagements.Does(Engagements.Talking);

    private static bool IsMystery => EditionHas.Mysteries;

    public static void Hold(SceneObject? who, GearKind? hand, GearKind? otherHand, string place = RightHand)
    {
        if (who?.GetOrAdd<Equipment>() is { } equipment)
        {
            var held = hand is null ? null : who.World.Spawn(GearThings.TemplateOf(hand));
            // A one-handed weapon in the lowered place does without the raised handle; a
            // two-handed one gets it in either place.
            if (hand is { IsWeapon: true } && (hand.IsTwoHanded || place != LoweredHand))
            {
                held!.Add(new RaisedHandle { NeedsBothHands = hand.IsTwoHanded });
            }

            Put(place, held);
            Put(LeftHand, otherHand is null ? null : who.World.Spawn(GearThings.TemplateOf(otherHand)));

            // Without gear, a hand keeps what it holds in the saved look.
            void Put(string at, SceneObject? gear)
            {
                // A null gear clears the place only if gear from an earlier call is there, which
                // its template name shows.
                if (gear is not null || equipment.At(at)?.Template?.StartsWith("gear/", StringComparison.Ordinal) == true)
                {
                    equipment.Put(at, gear);
                }
            }
        }
    }

    public static void ShowInMenu(Component startScene) =>
        WebApi.Ask(startScene, "getPresence", [new("user_name", AllStaticMemberVariable.MP_PLAYERS_USER_NAME)], reply =>
        {
            if (reply.IsOk && !IsMystery)
            {
                // Uses the lowered place, unlike TakeUp, which holds gear in RightHand.
                Hold(Avatar.Own(startScene.World)?.Object, GearKind.Find(reply[3]), GearKind.Find(reply[4]), LoweredHand);
            }
        });

    internal void Ask(string player)
    {
        // Drops an earlier question that still waits for its turn, so that only the latest player
        // is asked for.
        _asking?.Stop();
        _asking = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            if (!IsOwn)
            {
                // Other players' data waits for a free turn, while the own data is asked for at
                // once.
                yield return Wait.Until(World.Get<FetchPace>().TryTake);
            }

            WebApi.Ask(this, "getPresence", [new("user_name", player)], reply => Show(player, reply));
        }
    }

    private void Show(string player, ApiReply reply)
    {
        if (reply.IsOk)
        {
            // Fields by index: 1 sign, 2 status, 3 and 4 hands, 5 pedestal, 6 clan, 7 gear totals
            // as JSON, 8 stars, 9 colours. Unreadable numbers count as 0.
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
                // Also runs when both kinds are null, as it then takes old gear out of the hands.
                TakeUp();
            }
        }
    }

    internal void Draw() => _drawnUntil = World.Time.Now + WeaponDrawnSeconds;

    public static void UpdateForAll(World world) => Avatar.Own(world)?.Object.Get<Presence>()?._isUnsent = true;

    internal void UpdateForAllOnceSaved(Func<bool> isSaving)
    {
        _renewing?.Stop();
        _renewing = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            // Others get this data from the server, so an update before the save is done could
            // show them the old state.
            yield return Wait.Until(() => !isSaving());
            UpdateForAll(World);
        }
    }

    protected override void OnStart()
    {
        _isUnsent = IsOwn;
    }

    protected override void OnFrame(float seconds)
    {
        // World.Do runs only while something is unsent, and is tried again each frame until it
        // gives true.
        _isUnsent = _isUnsent && !World.Do(new ShowPresence());
        if (Tag is { } tag && Object.Get<Avatar>()?.Name is { Length: > 0 } name && name != tag.Name)
        {
            Tag = tag with { Name = name };
        }

        // _hands is null until the first TakeUp, and then nothing is put away.
        _hands?.IsPutAway = (_hand ?? _otherHand) is not null && IsAtPeace;
        if (_handsChanged)
        {
            _handsChanged = false;
            // Both hands must be empty, so a thing that the player picked up stays in the hand,
            // and the gear comes back after it is gone. _hands can't be null here, as only its
            // event sets the flag.
            if ((_hand ?? _otherHand) is not null && _hands!.At(RightHand) is null && _hands.At(LeftHand) is null)
            {
                TakeUp();
            }
        }
    }

    protected override void OnDestroy() => _hands?.Changed -= OnHandsChanged;

    private void OnHandsChanged() => _handsChanged = true;

    private void TakeUp()
    {
        // Subscribes only once, however often TakeUp runs; OnDestroy ends it.
        if (_hands is null)
        {
            _hands = Object.GetOrAdd<Equipment>();
            _hands.Changed += OnHandsChanged;
        }

        Hold(Object, _hand, _otherHand);
        // Has to follow Hold, because IsArmed looks at what the hand now holds.
        Body.m_EquippedWithKatana = IsArmed;
    }
}
