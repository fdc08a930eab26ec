using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization;

/// <summary>Holds and wears things: one for each place of the body. What a hand holds closes its fingers.</summary>
public sealed class Equipment : Component
{
    /// <summary>The place of a gift: in the right hand, before whatever that holds otherwise.</summary>
    public const string Gift = "Gift";

    private static readonly Quaternion Closed = Angles.ToRotation(0f, 0f, -62f);

    private static readonly Dictionary<string, Place> Places = new()
    {
        ["RightHand"] = Hand("Right", 1f),
        ["LeftHand"] = Hand("Left", -1f),
        [Gift] = Hand("Right", 1f),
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

    private readonly Dictionary<string, SceneObject> _worn = [];
    private readonly HashSet<string> _hidden = [];
    private readonly Dictionary<string, (int, int)> _ofLook = [];

    /// <summary>False while the hands are needed for something else: what they hold is out of sight then.</summary>
    public bool HasRoom
    {
        get;
        set
        {
            field = value;
            Show("RightHand");
            Show("LeftHand");
        }
    } = true;

    /// <summary>What is at a place, or null.</summary>
    public SceneObject? At(string place) => _worn.GetValueOrDefault(place);

    public bool IsHidden(string hand) => _hidden.Contains(hand);

    /// <summary>Takes what a hand holds out of sight, or shows it again. It stays in the hand.</summary>
    public void Hide(string hand, bool hidden)
    {
        _ = hidden ? _hidden.Add(hand) : _hidden.Remove(hand);
        Show(hand);
    }

    /// <summary>Puts a thing at a place of the body instead of what was there; null leaves the place empty.</summary>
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
            Show(place);
        }

        if (place == Gift)
        {
            Show("RightHand");
        }
    }

    /// <summary>Puts at a place what a look has there, if it had something else before.</summary>
    /// <param name="what">Its numbers in the look.</param>
    internal void Follow(string place, (int, int) what, Func<SceneObject?> make)
    {
        if (!_ofLook.TryGetValue(place, out var before) || before != what)
        {
            _ofLook[place] = what;
            Put(place, make());
        }
    }

    /// <summary>Lets the next look fill all places anew.</summary>
    internal void ForgetLook() => _ofLook.Clear();

    protected override void OnLateFrame(float seconds)
    {
        Close("RightHand", 1f);
        Close("LeftHand", -1f);
    }

    /// <summary>A long thing points ahead and a little up while the arm hangs.</summary>
    private static Place Hand(string side, float aside) =>
        new(side + "Hand", new(aside * 0.052f, -0.02f, 0f), Angles.Look(Vector3.UnitY, new Vector3(aside * -0.6f, 0f, 0.8f)));

    /// <summary>Rings sit behind the second joint.</summary>
    private static Place Finger(int number, float side) =>
        new(side > 0f ? "RightHandIndex1" : "LeftHandIndex1", new(side * 0.002f, 0.001f, 0.0175f - (number * 0.0118f)), Angles.ToRotation(0f, side * 90f, 0f));

    /// <summary>Only what hands hold is ever out of sight.</summary>
    private void Show(string place)
    {
        if (place is "RightHand" or "LeftHand")
        {
            At(place)?.ActiveSelf = IsSeen(place);
        }
    }

    private bool IsSeen(string hand) => HasRoom && !_hidden.Contains(hand) && !HasGift(hand);

    private bool HasGift(string hand) => hand == "RightHand" && _worn.ContainsKey(Gift);

    private void Close(string hand, float side)
    {
        if ((HasGift(hand) || (IsSeen(hand) && _worn.ContainsKey(hand))) && Object.Get<Skeleton>()?[hand + "Index1"] is { } fingers)
        {
            fingers.LocalRotation = side > 0f ? Closed : Quaternion.Conjugate(Closed);
        }
    }

    private sealed record Place(string Bone, Vector3 Offset, Quaternion Turn);
}
