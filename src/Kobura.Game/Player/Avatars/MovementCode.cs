using Kobura.Engine;
using Kobura.Game.Island;
using Kobura.Game.Multiplayer;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

/// <summary>Stores the movements of a body in a few bytes for other players. Steps aren't stored: each game derives them from the speed.</summary>
internal sealed class MovementCode(Animator animator)
{
    private static readonly string[] States = ["OnGround", "SitPose1", "Swimming", "ai/flying", "Crawling", "Die", "ai/HoldsThing", "EquippedWithKatana"];

    private static readonly int StateBytes = (States.Length + 7) / 8;

    /// <summary>Animator parameters that are sent as tenths, from 0 to 25.5.</summary>
    private static readonly string[] Styles = ["ai/MyIdle", "ai/MyWalking", "ai/MyRunning", PersonController.SittingStyleParameter, "ai/MyDances"];

    private static readonly int[] Layers = [PersonController.Body, PersonController.ArmsLayer];

    private static readonly string[][] MovementNames = [.. Layers.Select(static l => PersonController.Shared.Layers[l].States.Keys.ToArray())];

    private static readonly Dictionary<string, int>[] MovementNumbers = [.. MovementNames.Select(static all => all.Index().ToDictionary(static m => m.Item, static m => m.Index))];

    /// <summary>Names of all sent values. Only games with equal lists understand each other.</summary>
    public static IEnumerable<string> Meaning => [.. States, .. Styles, .. MovementNames.SelectMany(static m => m)];

    private const double LeastSecondsBetweenChanges = 1.5d;

    private static readonly HashSet<string> Blows = ["Punch", "Action", "Attack", "Block", PersonController.SwingState, .. SwordBlow.All.Select(static b => b.Movement)];

    private readonly byte[] _shownStarts = new byte[Layers.Length];

    private readonly byte[] _received = new byte[Length], _shown = new byte[Length];
    private double _changedAt = double.NegativeInfinity;
    private bool _isDelayed;

    // The states and styles, then two bytes for each layer's movement and one that counts its starts.
    public static int Length { get; } = StateBytes + Styles.Length + (Layers.Length * 3);

    public void Note(Span<byte> into)
    {
        into[..StateBytes].Clear();
        for (int i = 0; i < States.Length; i++)
        {
            into[i / 8] |= (byte)(animator.GetBool(States[i]) ? 1 << (i % 8) : 0);
        }

        for (int i = 0; i < Styles.Length; i++)
        {
            into[StateBytes + i] = (byte)Math.Clamp(MathF.Round(animator.GetFloat(Styles[i]) * 10f), 0f, 255f);
        }

        var layers = into[(StateBytes + Styles.Length)..];
        for (int i = 0; i < Layers.Length; i++)
        {
            int number = MovementNumbers[i].GetValueOrDefault(animator.StateName(Layers[i]));
            (layers[i * 3], layers[(i * 3) + 1], layers[(i * 3) + 2]) = ((byte)number, (byte)(number >> 8), (byte)animator.TimesEntered(Layers[i]));
        }
    }

    /// <summary>Call this in each frame. Near other people, quick changes wait, and only the last one shows.</summary>
    public void Show(ReadOnlySpan<byte> told)
    {
        told = told[..Length];
        double now = animator.World.Time.Now;
        if (!told.SequenceEqual(_received))
        {
            bool isMovement = !told[StateBytes..].SequenceEqual(_received.AsSpan(StateBytes));
            _isDelayed = (_isDelayed || (isMovement && now < _changedAt + LeastSecondsBetweenChanges)) && !IsStandingOrWalking(told) && !IsFreeBlow(told) && CalmBody.HoldsBackChanges(animator.Object);
            _changedAt = isMovement ? now : _changedAt;
            told.CopyTo(_received);
        }

        _isDelayed &= now < _changedAt + LeastSecondsBetweenChanges;
        if (!_isDelayed && !told.SequenceEqual(_shown))
        {
            told.CopyTo(_shown);
            Apply(told);
        }
    }

    private bool IsStandingOrWalking(ReadOnlySpan<byte> told) =>
        Movement(told, PersonController.Body) is PersonController.MovingState or PersonController.GapState && Movement(told, PersonController.ArmsLayer) == PersonController.FreeArmsState
        && told.Slice(StateBytes, Styles.Length).SequenceEqual(_shown.AsSpan(StateBytes, Styles.Length));

    private bool IsFreeBlow(ReadOnlySpan<byte> told) =>
        (Blows.Contains(Movement(told, PersonController.Body)) || Blows.Contains(Movement(told, PersonController.ArmsLayer)))
        && !CalmBody.Touches(animator.Object) && animator.Object.Get<Skeleton>() is { } bones && !HandsAtHips.Has(bones);

    private static string Movement(ReadOnlySpan<byte> told, int layer)
    {
        int at = StateBytes + Styles.Length + (layer * 3), number = told[at] | (told[at + 1] << 8);
        return MovementNames[layer].ElementAtOrDefault(number) ?? "";
    }

    private void Apply(ReadOnlySpan<byte> told)
    {
        for (int i = 0; i < States.Length; i++)
        {
            animator.SetBool(States[i], (told[i / 8] & (1 << (i % 8))) != 0);
        }

        for (int i = 0; i < Styles.Length; i++)
        {
            animator.SetFloat(Styles[i], told[StateBytes + i] / 10f);
        }

        var layers = told[(StateBytes + Styles.Length)..];
        for (int i = 0; i < Layers.Length; i++)
        {
            int number = layers[i * 3] | (layers[(i * 3) + 1] << 8);
            byte begun = layers[(i * 3) + 2];
            if (number < MovementNames[i].Length && (MovementNames[i][number] != animator.StateName(Layers[i]) || begun != _shownStarts[i]))
            {
                animator.Play(MovementNames[i][number], Layers[i]);
            }

            _shownStarts[i] = begun;
        }
    }

    /// <summary>Ends the control of the body by another player's game.</summary>
    /// <param name="before">The body's earlier state from <see cref="Note"/>. Its styles are restored.</param>
    public void End(ReadOnlySpan<byte> before)
    {
        foreach (string state in States)
        {
            animator.SetBool(state, state == States[0]);
        }

        for (int i = 0; i < Styles.Length; i++)
        {
            animator.SetFloat(Styles[i], before[StateBytes + i] / 10f);
        }

        // Some movements of the arms go on although the states above are reset.
        animator.Play(PersonController.FreeArmsState, PersonController.ArmsLayer);
    }
}
