using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Interactions;

/// <summary>If two players take the same dummy, the one who joined the room first keeps it.</summary>
[PartOf(Home.Avatar)]
public sealed class Dragging : AvatarPart, IShown, IInHands
{
    private const string Limb = "RightForeArm";

    private const float PullNewtonsPerMetre = 8888f;

    private const float ReachMetres = 2.5f;

    private const float LetGoMetres = 10f;

    private const int PullingStyle = 20;

    private static readonly Engagement Kind =
        new("drags a dummy", Bars.Posture | Bars.Hands, Bars.Posture | Bars.Hands | Bars.Dressing | Bars.Travelling) { EndButton = "CANCEL" };

    private static readonly (string, string)[] Keys = [("MenuCANCEL", "Let go")];

    [Listed]
    private static readonly Prompt Drag = new(
        PracticeDummy.Tag,
        static (_, it) => HolderOf(it.Get<PracticeDummy>()!) is null ? "Pull it along" : "",
        static (_, it) => Avatar.Own(it.World)?.Object.Get<Dragging>()?.Begin(it.Get<PracticeDummy>()!))
    {
        RangeMetres = 2f,
        MiddleHeightMetres = 0.3f,
        CostBonus = 0.2f,
    };

    private PracticeDummy? _dummy;
    private byte _shownNumber;

    public bool IsPulling => _dummy is { IsDestroyed: false };

    private bool IsUnseen => !IsOwn && Disguise.IsInvisible(Object);

    int IShown.Length => 1;

    int IInHands.Rank => IsPulling ? 20 : 0;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => Keys;

    public static void LetGo(PracticeDummy dummy)
    {
        if (HolderOf(dummy) is { } holder)
        {
            holder.LetGo();
        }
    }

    void IInHands.Use()
    {
    }

    void IInHands.PutDown() => LetGo();

    void IShown.Note(Span<byte> into) => into[0] = (byte)(IsPulling ? 1 + _dummy!.Number : 0);

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        byte number = told[0];
        if (number == _shownNumber)
        {
            return;
        }

        _shownNumber = number;
        LetGo();
        if (!IsUnseen && World.Live<PracticeDummy>().Cast<PracticeDummy>().FirstOrDefault(d => d.Number == number - 1) is { } dummy
            && (HolderOf(dummy) is not { } other || PlayerOf(this) < PlayerOf(other)))
        {
            LetGo(dummy);
            Pull(dummy);
        }
    }

    private static Dragging? HolderOf(PracticeDummy dummy) => dummy.World.Live<Dragging>().Cast<Dragging>().FirstOrDefault(d => d._dummy == dummy);

    private static int PlayerOf(Dragging who) => who.Object.Get<Avatar>()?.PlayerNumber ?? 0;

    private void Begin(PracticeDummy dummy) => Engagements.Begin(Kind with
    {
        With = dummy.Object,
        Begins = () =>
        {
            Pull(dummy);
            Body.setAnimationStyle(PullingStyle, PullingStyle, PullingStyle);
            AudioManagerArchive.Instance.PlayAt("audioPickUpObject", Transform.Position);
        },
        Ends = () =>
        {
            Release();
            Body.applySavedStyles();
        },
    });

    private void LetGo()
    {
        if (IsOwn)
        {
            Engagements.End(Kind);
        }
        else
        {
            Release();
        }
    }

    private void Pull(PracticeDummy dummy)
    {
        if (Object.Get<Skeleton>()?["RightHand"] is { } hand && hand.Position.Length() < RoomThings.MapRadiusMetres)
        {
            _dummy = dummy;
            if (Vector3.Distance(dummy.Middle, hand.Position) > ReachMetres)
            {
                dummy.MoveTo(hand.Position);
            }

            dummy.Hold(Limb, hand, PullNewtonsPerMetre);
        }
    }

    private void Release()
    {
        if (IsPulling)
        {
            _dummy!.Release(Limb);
        }

        _dummy = null;
    }

    protected override void OnFrame(float seconds)
    {
        if (IsPulling && (Vector3.Distance(_dummy!.Middle, Transform.Position) > LetGoMetres || IsUnseen))
        {
            LetGo();
        }
    }

    protected override void OnDestroy() => Release();
}
