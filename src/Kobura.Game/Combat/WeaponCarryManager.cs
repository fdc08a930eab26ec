using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>The tools that the player carries: all of them on the back, at most one in the hand.</summary>
public sealed class WeaponCarryManager : Manager<WeaponCarryManager>
{
    // Full sized toys would hide the one who carries them.
    private const float Stowed = 0.7f;

    private readonly Dictionary<CarriedTool, SceneObject> _carried = [];
    private int _next;

    /// <summary>The kind that is in the hand; null for an empty hand.</summary>
    public CarriedTool? InHand => ThingInHand is { } thing ? CarriedTool.Of(thing) : null;

    /// <summary>What is in the hand itself. It leaves with the avatar when a map ends.</summary>
    public SceneObject? ThingInHand { get => field is { IsDestroyed: false } ? field : null; private set; }

    /// <summary>What the player carries, in the order of switching.</summary>
    public IEnumerable<CarriedTool> All => CarriedTool.All.Where(k => Carried(k) is not null);

    private static ThirdPersonCharacter? Body => UIOptions.Instance.thirdPersonCharacter;

    /// <summary>Takes a tool that lies in the map onto the back. A second one of its kind stays where it is.</summary>
    public bool grapWeapon(SceneObject hit)
    {
        if (CarriedTool.Of(hit) is not { } kind || Carried(kind) is not null || Body is null)
        {
            return false;
        }

        _carried[kind] = hit;
        Loose.Solidify(hit, false);
        Place(kind, kind.OnBack);
        AudioManagerArchive.Instance.Play("audioPickUpObject");
        return true;
    }

    /// <summary>Puts what is in the hand back onto the back.</summary>
    public void unarmed() => Take(null);

    /// <summary>Takes the next tool into the hand, or with any other word than "NEXT" the one before.</summary>
    public void switchWeapon_2_0(string OPTION)
    {
        int count = CarriedTool.All.Count;
        for (int i = 0; i < count; i++)
        {
            var kind = CarriedTool.All[_next];
            _next = (_next + (OPTION == "NEXT" ? 1 : count - 1)) % count;
            if (Carried(kind) is not null)
            {
                Take(kind);
                return;
            }
        }
    }

    /// <summary>Takes a carried tool into the hand; null empties the hand.</summary>
    public void Take(CarriedTool? kind)
    {
        if (InHand is { } before)
        {
            Place(before, before.OnBack);
        }

        ThingInHand = kind is null ? null : Carried(kind);
        if (InHand is { } now)
        {
            Place(now, now.InHand);
        }

        if (Body is { } body)
        {
            body.m_CleaningWithSponge = body.m_CrossbowAim = false;
            body.m_EquippedWithKatana = InHand?.Use == ToolUse.Swing;
            body.m_Crossbow = InHand?.Use == ToolUse.Aim;
            if (InHand is null)
            {
                body.setPreviousIdle();
            }
        }
    }

    /// <summary>Lays everything down before the player's feet.</summary>
    public void DropAll()
    {
        Take(null);
        foreach (var thing in _carried.Values.Where(static t => !t.IsDestroyed))
        {
            thing.Transform.SetParent(null);
            thing.Transform.LocalScale = Vector3.One;
            if (Body is { } body)
            {
                thing.Transform.Position = body.Transform.Position + (body.Transform.Forward * 0.5f) + (body.Transform.Up * 0.4f);
            }

            Loose.Solidify(thing, true);
        }

        _carried.Clear();
    }

    /// <summary>Carried tools go with the avatar that carries them.</summary>
    private SceneObject? Carried(CarriedTool kind) => _carried.GetValueOrDefault(kind) is { IsDestroyed: false } thing ? thing : null;

    private void Place(CarriedTool kind, ToolPose pose)
    {
        if (Body?.Object.Get<Skeleton>()?[pose.Bone] is { } bone)
        {
            var tool = _carried[kind].Transform;
            tool.SetParent(bone, keepWorld: false);
            tool.LocalPosition = pose.Place;
            tool.LocalRotation = Angles.ToRotation(pose.Turn);
            tool.LocalScale = new Vector3(pose == kind.OnBack ? Stowed : 1f);
        }
    }
}
