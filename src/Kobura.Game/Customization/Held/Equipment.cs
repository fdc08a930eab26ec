using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Customization;

/// <summary>Things that a person holds and wears, one for each place of the body.</summary>
public sealed class Equipment : Component
{
    public const string GiftPlace = "Gift";

    // Of the things in these places, a hand shows only the first.
    private static readonly string[] RightHandPlaces = [GiftPlace, "RightHand/now", "RightHand/swings", "RightHand"], LeftHandPlaces = ["LeftHand/swings", "LeftHand"];

    private static readonly (string Bone, Quaternion Turn)[] RightGrip = [.. HandShape.Of("Right", static _ => new(0.8f, 0f, 0f))],
        LeftGrip = [.. HandShape.Of("Left", static _ => new(0.8f, 0f, 0f))];

    private static readonly Dictionary<string, Place> Places = new()
    {
        ["RightHand"] = Hand("Right", 1f),
        ["LeftHand"] = Hand("Left", -1f),
        [GiftPlace] = Hand("Right", 1f),
        ["RightHand/now"] = Hand("Right", 1f),
        ["RightHand/swings"] = Hand("Right", 1f, ahead: 0.75f),
        ["LeftHand/swings"] = Hand("Left", -1f, ahead: 0.75f),
        ["Lap"] = new("Spine1", new(0f, 0.02f, 0.16f), Angles.ToRotation(0f, 0f, 62f)),
        ["Shoulder"] = new("Spine3", new(-0.1f, 0.1f, 0.1f), Angles.Look(new Vector3(-0.2f, 1f, -0.15f), new Vector3(-0.45f, 0f, 1f))),
        ["R_INDEX"] = Finger(0, 1f),
        ["R_MIDDLE"] = Finger(1, 1f),
        ["R_RING"] = Finger(2, 1f),
        ["R_PINKY"] = Finger(3, 1f),
        ["L_INDEX"] = Finger(0, -1f),
        ["L_MIDDLE"] = Finger(1, -1f),
        ["L_RING"] = Finger(2, -1f),
        ["L_PINKY"] = Finger(3, -1f),
    };

    public event Action? Changed;

    private readonly Dictionary<string, SceneObject> _worn = [];
    private readonly HashSet<string> _hidden = [], _atHand = [];
    private readonly Dictionary<string, (int, int)> _numbersInLook = [];

    private bool HasFreeHands
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                ShowHands();
            }
        }
    } = true;

    /// <summary>Hides the hands' usual things, such as a sword, but not what was taken up for a while.</summary>
    public bool IsPutAway
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                ShowHands();
            }
        }
    }

    /// <summary>Relative to the hand's bone.</summary>
    public static Vector3 Palm(string hand) => Places[hand].Offset;

    /// <summary>Towards the upper end of the thing, relative to the hand's bone.</summary>
    public static Vector3 HandleDirection(string hand) => Vector3.Transform(Vector3.UnitY, Places[hand].Turn);

    /// <summary>Closes the fingers for this frame only.</summary>
    public static void Grip(Skeleton bones, string hand)
    {
        foreach (var (bone, turn) in hand == "RightHand" ? RightGrip : LeftGrip)
        {
            bones[bone]?.LocalRotation = turn;
        }
    }

    public SceneObject? At(string place) => _worn.GetValueOrDefault(place);

    /// <summary>Whether a hand holds its usual thing, or has only put it away.</summary>
    public bool IsAtHand(string hand) => _atHand.Contains(hand);

    public bool IsHidden(string hand) => _hidden.Contains(hand);

    public void Hide(string hand, bool hidden)
    {
        _ = hidden ? _hidden.Add(hand) : _hidden.Remove(hand);
        Show(hand);
    }

    /// <summary>Destroys the thing that was there. Null leaves the place empty.</summary>
    public void Put(string place, SceneObject? thing)
    {
        if (_worn.Remove(place, out var old))
        {
            old.Destroy();
        }

        if (thing is not null && Object.Get<Skeleton>()?[Places[place].Bone] is { } bone)
        {
            thing.Transform.SetParent(bone, keepWorld: false);
            (thing.Transform.LocalPosition, thing.Transform.LocalRotation) = (Places[place].Offset, Places[place].Turn);
            _worn[place] = thing;
        }

        ShowHands();
        Changed?.Invoke();
    }

    /// <param name="what">Numbers of the thing in the look.</param>
    internal void PutIfChanged(string place, (int, int) what, Func<SceneObject?> make)
    {
        if (!_numbersInLook.TryGetValue(place, out var before) || before != what)
        {
            _numbersInLook[place] = what;
            Put(place, make());
        }
    }

    protected override void OnFrame(float seconds)
    {
        bool hasRoom = true;
        var all = Object.Components;
        for (int i = 0; i < all.Count; i++)
        {
            hasRoom &= all[i] is not IFillsHands { FillsHands: true };
        }

        HasFreeHands = hasRoom;
    }

    protected override void OnLateFrame(float seconds)
    {
        Close("RightHand");
        Close("LeftHand");
    }

    /// <param name="ahead">How far the thing points along the fingers: 1 is fully, and -1 in the opposite direction.</param>
    private static Place Hand(string side, float aside, float ahead = -0.6f) =>
        new(side + "Hand", new(aside * 0.052f, -0.02f, 0f), Angles.Look(Vector3.UnitY, new Vector3(aside * ahead, 0f, MathF.Sqrt(1f - (ahead * ahead)))));

    private static Place Finger(int number, float side) =>
        new($"{(side > 0f ? "Right" : "Left")}Hand{Fingers.Names[number]}1", new(side * 0.009f, 0f, 0f), Angles.ToRotation(0f, side * 90f, 0f));

    private void ShowHands()
    {
        Show("RightHand");
        Show("LeftHand");
    }

    private void Show(string hand)
    {
        bool isFree = HasFreeHands;
        _atHand.Remove(hand);
        foreach (string place in InHand(hand))
        {
            // A thing in the lap or at the shoulder needs both hands.
            isFree &= place != hand || (At("Lap") ?? At("Shoulder")) is null;
            if (At(place) is { } thing)
            {
                bool isHeld = place == GiftPlace || (isFree && !_hidden.Contains(place));
                thing.ActiveSelf = isHeld && !(IsPutAway && place == hand);
                if (isHeld && place == hand)
                {
                    _atHand.Add(hand);
                }

                isFree = false;
            }
        }
    }

    private static string[] InHand(string hand) => hand == "RightHand" ? RightHandPlaces : LeftHandPlaces;

    private void Close(string hand)
    {
        if (Object.Get<Skeleton>() is { } bones && InHand(hand).Any(place => At(place) is { ActiveSelf: true }))
        {
            Grip(bones, hand);
        }
    }

    private sealed record Place(string Bone, Vector3 Offset, Quaternion Turn);
}
