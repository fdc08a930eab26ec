/*
 * Keeps at most one tool of each kind on an avatar and moves it between back, hand and ground.
 * PickUp and HangOn claim a loose thing for the back, while Borrow spawns a lent one. Take ends
 * the current engagement, which leads to PutAway, and begins a new one, which leads to Hold; just
 * these two set ThingInHand. Note writes the held tool as one byte, and Show brings the belt in
 * line with such a byte. Key presses go on to Aiming, Cleaning or Sparring, depending on the held
 * tool's ToolUse.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;

namespace Kobura.Game.Combat;

/// <summary>The tools that an avatar carries: at most one in the hand, the others on the back.</summary>
[PartOf(Home.Avatar)]
public sealed class ToolBelt : AvatarPart, IShown, IInHands, IFillsHands
{
    /// <summary>
    /// Serves as a template: Take copies it with the thing and its callbacks, and ends the running
    /// engagement by this same kind.
    /// </summary>
    public static readonly Engagement Kind = new("holds a tool", Bars.Hand, Bars.OtherHand);

    private const float BackScale = 0.7f;

    private static readonly (string, string)[]
        BackKeys = [("NextTool", "Take a tool")],
        SwingKeys = [("Strike", "Swing"), ("NextTool", "Next tool"), ("MenuDROP", "Put away")],
        AimKeys = [("Strike", "Aim"), ("NextTool", "Next tool"), ("MenuDROP", "Put away")],
        ShootKeys = [("Strike", "Shoot"), ("TurnView", "Hold to aim"), ("MenuDROP", "Stop aiming")],
        LoadKeys = [("Strike", "Load up"), ("TurnView", "Hold to aim"), ("MenuDROP", "Stop aiming")],
        CleanKeys = [("Strike", "Clean"), ("NextTool", "Next tool"), ("MenuDROP", "Put away")],
        CleaningKeys = [("Strike", "Get up")];

    /// <summary>Empties the hand before the avatar leaves the map, which avoids a message about the tools on the back.</summary>
    [Listed]
    private static readonly Departure Departure = new(static _ => Avatar.Own(GameState.World)?.Object.Get<ToolBelt>()?.Take(null));

    /// <summary>
    /// Entries can outlive their destroyed things, so look tools up through Carried unless the kind
    /// is known to come from All.
    /// </summary>
    private readonly Dictionary<CarriedTool, SceneObject> _carried = [];

    /// <summary>
    /// Index into CarriedTool.All, -1 until a tool is first held. It survives putting away, so
    /// TakeNext goes on from the last tool.
    /// </summary>
    private int _lastHeldIndex = -1;

    /// <summary>
    /// True only while Take ends the old engagement. PutAway then stays silent, but reports a tool
    /// that left the hand for another reason.
    /// </summary>
    private bool _isOnPurpose;

    public CarriedTool? InHand => ThingInHand is { } thing ? CarriedTool.Of(thing) : null;

    int IShown.Length => 1;

    // Carried tools rank higher than a sword that is put away.
    int IInHands.Rank => InHand is not null ? 10 : !All.Any() ? 0 : HasSwordAway ? 6 : 1;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => InHand?.Use switch
    {
        ToolUse.Swing => SwingKeys,
        ToolUse.Aim => !Body.m_CrossbowAim ? AimKeys : Object.Get<Aiming>() is { IsLoaded: false } ? LoadKeys : ShootKeys,
        ToolUse.Clean => Body.m_CleaningWithSponge ? CleaningKeys : CleanKeys,
        _ => BackKeys,
    };

    bool IInHands.LooksAhead => InHand?.Use == ToolUse.Swing;

    bool IInHands.GoesOn => InHand?.Use == ToolUse.Swing;

    bool IFillsHands.FillsHands => InHand is not null;

    private bool HasSwordAway => Object.Get<Equipment>() is { IsPutAway: true };

    /// <summary>Number of the tool in the hand, from 1; 0 for an empty hand.</summary>
    private byte Number => CarriedTool.All.NumberOf(t => t == InHand);

    /// <summary>
    /// A destroyed thing reads as null, so the hand counts as empty even when PutAway hasn't run.
    /// </summary>
    public SceneObject? ThingInHand { get => field is { IsDestroyed: false } ? field : null; private set; }

    public IEnumerable<CarriedTool> All => CarriedTool.All.Where(k => Carried(k) is not null);

    public bool PickUp(SceneObject thing)
    {
        if (!HangOn(thing))
        {
            return false;
        }

        AudioManagerArchive.Instance.PlayAt("audioPickUpObject", Transform.Position);
        if (Object == Avatar.Own(World)?.Object)
        {
            MotionTextManager.Instance.instentiateTextWithMotion3d(
                $"+Picked up \"{CarriedTool.Of(thing)!.Title}\"", Transform, 30, MotionTextManager.DoColor.Yellow, doRandom: false);
        }

        return true;
    }

    internal bool HangOn(SceneObject thing)
    {
        // The claim comes last, so a thing of no known kind, or a second one of its kind, is
        // refused without being claimed.
        if (CarriedTool.Of(thing) is not { } kind || Carried(kind) is not null || !Claims.TryTake(thing, Object))
        {
            return false;
        }

        _carried[kind] = thing;
        Loose.SetSolid(thing, false);
        Place(kind, kind.OnBack);
        return true;
    }

    /// <summary>
    /// Spawns a copy only if the kind has a template and isn't carried yet. PutAway destroys that
    /// copy instead of hanging it on the back.
    /// </summary>
    public void Borrow(CarriedTool kind)
    {
        if (Carried(kind) is null && kind.LentTemplate.Length > 0)
        {
            var thing = _carried[kind] = World.Spawn(kind.LentTemplate, Transform.Position);
            Loose.SetSolid(thing, false);
        }

        Take(kind);
    }

    public void TakeNext(bool isBack = false)
    {
        int count = CarriedTool.All.Count;
        // Going back before anything was held starts from 0, so that the first step lands on the
        // last tool. From -1 it would skip that one.
        int from = _lastHeldIndex < 0 && isBack ? 0 : _lastHeldIndex;
        for (int i = 1; i <= count; i++)
        {
            // With 4 kinds and from = 1, forward tries 2, 3, 0, 1 and back tries 0, 3, 2, 1. The
            // starting tool comes last, so a sole tool is found again.
            var kind = CarriedTool.All[(from + (isBack ? count - i : i)) % count];
            if (Carried(kind) is not null)
            {
                Take(kind);
                return;
            }
        }
    }

    public void Take(CarriedTool? kind)
    {
        _isOnPurpose = true;
        Engagements.End(Kind);
        _isOnPurpose = false;
        // Carried is asked only after End, because PutAway may just have destroyed a lent tool of
        // this kind.
        if (kind is not null && Carried(kind) is { } thing)
        {
            Engagements.Begin(Kind with { With = thing, Begins = () => Hold(kind, thing), Ends = () => PutAway(kind) });
        }
    }

    internal void ShowLargeTools(bool shows)
    {
        foreach (var kind in All.Where(k => !k.IsSmall && k != InHand))
        {
            Visibility.Show(_carried[kind], shows);
        }
    }

    void IInHands.Use()
    {
        if (Body.isSitting())
        {
            return;
        }

        switch (InHand?.Use)
        {
            case ToolUse.Aim when Body.m_CrossbowAim:
                Object.Get<Aiming>()?.Shoot();
                break;
            case ToolUse.Aim:
                Object.Get<Aiming>()?.Aim();
                break;
            case ToolUse.Clean:
                Object.Get<Cleaning>()?.Toggle();
                break;
            case ToolUse.Swing:
                Object.Get<Sparring>()?.Swing();
                break;
            // With an empty hand the press goes on to the weapon that is put away. The interface
            // type is needed, as Sparring implements Use explicitly.
            case null when HasSwordAway && Object.Get<Sparring>() is IInHands sword:
                sword.Use();
                break;
        }
    }

    /// <summary>
    /// Takes two presses while aiming: the first stops the aiming, the second empties the hand.
    /// </summary>
    void IInHands.PutDown()
    {
        if (Body.m_CrossbowAim)
        {
            Object.Get<Aiming>()?.Stop();
        }
        else
        {
            Take(null);
        }
    }

    bool IInHands.Receive(SceneObject thing) => PickUp(thing);

    [MenuAction("RIFLE", "V2")]
    private void PutAway()
    {
        if (Body.m_CrossbowAim)
        {
            Tell("Stop aiming first");
        }
        else
        {
            Take(null);
        }
    }

    public void LayAllDown()
    {
        // Emptying the hand first lets PutAway stop aiming and cleaning, and destroys a lent tool
        // before the rest is laid down.
        Take(null);
        // Needs a copy of the values, since LayDown removes entries from _carried.
        foreach (var thing in _carried.Values.Where(static t => !t.IsDestroyed).ToArray())
        {
            LayDown(thing);
        }

        AudioManagerArchive.Instance.playAudioClick3();
    }

    void IShown.Note(Span<byte> into) => into[0] = Number;

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        // An unchanged number does nothing; otherwise the tool would be put away and taken again.
        // 0 stands for the empty hand.
        if (told[0] != Number)
        {
            var kind = CarriedTool.All.At(told[0]);
            if (kind?.LentTemplate.Length > 0)
            {
                Borrow(kind);
            }
            else
            {
                Take(kind);
            }
        }
    }

    protected override void OnStart() => Engagements.Lost += LayDown;

    private void LayDown(SceneObject thing)
    {
        // Engagements.Lost also calls this, so a thing that isn't on this belt is ignored.
        if (CarriedTool.Of(thing) is { } kind && Carried(kind) == thing)
        {
            _carried.Remove(kind);
            Object.Get<FoundTools>()?.Forget(kind);
            // Leaves the bone first, so that the scale and position below no longer depend on it.
            // The scale of 1 undoes the smaller size on the back.
            thing.Transform.SetParent(null);
            thing.Transform.LocalScale = Vector3.One;
            thing.Transform.Position = Transform.Position + (Transform.Forward * 0.5f) + (Transform.Up * 0.4f);
            Loose.SetSolid(thing, true);
            Claims.Leave(thing, Object);
        }
    }

    [MenuRows("UTIL_LVL2_FIGHT", "V1")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        .. All.Select(tool => new ActionRow(tool.Title, () => Choose(tool), "hand")),
        new("Empty hands", () => Choose(null), "close"),
        new("Lay all down", LayAllDown, "down"),
    ];

    private void Choose(CarriedTool? tool)
    {
        Take(tool);
        ActionMenu.Instance.CloseList();
    }

    private void TurnPage(string page, bool isOn)
    {
        // Enters the tool's page only if it isn't open, and leaves it only if it still is, so
        // another page that was opened meanwhile stays.
        if (IsOwn && ActionMenu.Exists && page.Length > 0 && isOn != (ActionMenu.Instance.Page.Key == page))
        {
            ActionMenu.Instance.Enter(isOn ? page : ActionMenu.UsualPage);
        }
    }

    private void Hold(CarriedTool kind, SceneObject thing)
    {
        // Must precede the next line, as Number finds the tool through ThingInHand. For the third
        // tool Number is 3 and the index 2.
        ThingInHand = thing;
        _lastHeldIndex = Number - 1;
        Place(kind, kind.InHand);
        Body.m_EquippedWithKatana = kind.Use == ToolUse.Swing;
        Body.m_Crossbow = kind.Use == ToolUse.Aim;
        TurnPage(kind.ActionMenuPage, isOn: true);
    }

    private void PutAway(CarriedTool kind)
    {
        Object.Get<Aiming>()?.Stop();
        Object.Get<Cleaning>()?.Stop();
        ThingInHand = null;
        if (kind.LentTemplate.Length > 0)
        {
            Carried(kind)?.Destroy();
            _carried.Remove(kind);
        }
        else if (Carried(kind) is not null)
        {
            Place(kind, kind.OnBack);
            // No message after Take, for a destroyed avatar or for one that is out.
            if (!_isOnPurpose && !Object.IsDestroyed && Object.Get<Life>() is not { IsOut: true })
            {
                Tell($"On your back again: {kind.Title}");
            }
        }

        Body.m_EquippedWithKatana = Body.m_Crossbow = false;
        Body.setPreviousIdle();
        TurnPage(kind.ActionMenuPage, isOn: false);
    }

    private SceneObject? Carried(CarriedTool kind) => _carried.GetValueOrDefault(kind) is { IsDestroyed: false } thing ? thing : null;

    private void Place(CarriedTool kind, ToolPose pose)
    {
        // Without a skeleton or the bone, the tool stays where it is, though it still counts as
        // carried.
        if (Object.Get<Skeleton>()?[pose.Bone] is { } bone)
        {
            var tool = _carried[kind].Transform;
            tool.SetParent(bone, keepWorld: false);
            tool.LocalPosition = pose.Place;
            tool.LocalRotation = Angles.ToRotation(pose.Turn);
            tool.LocalScale = new Vector3(pose == kind.OnBack ? BackScale : 1f);
        }
    }
}
