using Kobura.Engine;
using Kobura.Game.Island;
using Kobura.Game.Multiplayer;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

/// <summary>Stores the movements of a body in a few bytes for other players. Steps aren't stored: each game derives them from the speed.</summary>
internal sealed class MovementCode(Animator animator)
{
    private static readonly string[] States = ["OnGround", "SitPose1", "Swimming", "ai/flying", "Crawling", "Die", "ai/HoldsThing", "EquippedWithKatana"];

    private static readonly int Flags = (States.Length + 7) / 8;

    /// <summary>Animator parameters that are sent as tenths, from 0 to 25.5.</summary>
    private static readonly string[] Styles = ["ai/MyIdle", "ai/MyWalking", "ai/MyRunning", PersonController.Seated, "ai/MyDances"];

    private static readonly int[] Layers = [PersonController.Body, PersonController.Arms];

    private static readonly string[][] Movements = [.. Layers.Select(static l => PersonController.Shared.Layers[l].States.Keys.ToArray())];

    private static readonly Dictionary<string, int>[] Numbers = [.. Movements.Select(static all => all.Index().ToDictionary(static m => m.Item, static m => m.Index))];

    /// <summary>Names of all sent values. Only games with equal lists understand each other.</summary>
    public static IEnumerable<string> Meaning => [.. States, .. Styles, .. Movements.SelectMany(static m => m)];

    private const double CalmSeconds = 1.5d;

    private static readonly HashSet<string> Blows = ["Punch", "Action", "Attack", "Block", PersonController.Swinging, .. SwordBlow.All.Select(static b => b.Movement)];

    private readonly byte[] _begun = new byte[Layers.Length];

    private readonly byte[] _told = new byte[Length], _shown = new byte[Length];
    private double _changed = double.NegativeInfinity;
    private bool _waits;

    // The states and styles, then two bytes for each layer's movement and one that counts its starts.
    public static int Length { get; } = Flags + Styles.Length + (Layers.Length * 3);

    public void Note(Span<byte> into)
    {
        into[..Flags].Clear();
        for (int i = 0; i < States.Length; i++)
        {
            into[i / 8] |= (byte)(animator.GetBool(States[i]) ? 1 << (i % 8) : 0);
        }

        for (int i = 0; i < Styles.Length; i++)
        {
            into[Flags + i] = (byte)Math.Clamp(MathF.Round(animator.GetFloat(Styles[i]) * 10f), 0f, 255f);
        }

        var layers = into[(Flags + Styles.Length)..];
        for (int i = 0; i < Layers.Length; i++)
        {
            int number = Numbers[i].GetValueOrDefault(animator.StateName(Layers[i]));
            (layers[i * 3], layers[(i * 3) + 1], layers[(i * 3) + 2]) = ((byte)number, (byte)(number >> 8), (byte)animator.Entered(Layers[i]));
        }
    }

    /// <summary>Call this in each frame. Near other people, quick changes wait, and only the last one shows.</summary>
    public void Show(ReadOnlySpan<byte> told)
    {
        told = told[..Length];
        double now = animator.World.Time.Now;
        if (!told.SequenceEqual(_told))
        {
            bool isMovement = !told[Flags..].SequenceEqual(_told.AsSpan(Flags));
            _waits = (_waits || (isMovement && now < _changed + CalmSeconds)) && !Goes(told) && !Strikes(told) && CalmBody.IsWatched(animator.Object);
            _changed = isMovement ? now : _changed;
            told.CopyTo(_told);
        }

        _waits &= now < _changed + CalmSeconds;
        if (!_waits && !told.SequenceEqual(_shown))
        {
            told.CopyTo(_shown);
            Begin(told);
        }
    }

    private bool Goes(ReadOnlySpan<byte> told) =>
        Movement(told, PersonController.Body) is PersonController.Moving or PersonController.Gap && Movement(told, PersonController.Arms) == PersonController.Free
        && told.Slice(Flags, Styles.Length).SequenceEqual(_shown.AsSpan(Flags, Styles.Length));

    /// <summary>Blows that touch nobody show at once.</summary>
    private bool Strikes(ReadOnlySpan<byte> told) =>
        (Blows.Contains(Movement(told, PersonController.Body)) || Blows.Contains(Movement(told, PersonController.Arms)))
        && !CalmBody.Touches(animator.Object) && animator.Object.Get<Skeleton>() is { } bones && !HandsAtHips.Has(bones);

    private static string Movement(ReadOnlySpan<byte> told, int layer)
    {
        int at = Flags + Styles.Length + (layer * 3), number = told[at] | (told[at + 1] << 8);
        return Movements[layer].ElementAtOrDefault(number) ?? "";
    }

    private void Begin(ReadOnlySpan<byte> told)
    {
        for (int i = 0; i < States.Length; i++)
        {
            animator.SetBool(States[i], (told[i / 8] & (1 << (i % 8))) != 0);
        }

        for (int i = 0; i < Styles.Length; i++)
        {
            animator.SetFloat(Styles[i], told[Flags + i] / 10f);
        }

        var layers = told[(Flags + Styles.Length)..];
        for (int i = 0; i < Layers.Length; i++)
        {
            int number = layers[i * 3] | (layers[(i * 3) + 1] << 8);
            byte begun = layers[(i * 3) + 2];
            if (number < Movements[i].Length && (Movements[i][number] != animator.StateName(Layers[i]) || begun != _begun[i]))
            {
                animator.Play(Movements[i][number], Layers[i]);
            }

            _begun[i] = begun;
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
            animator.SetFloat(Styles[i], before[Flags + i] / 10f);
        }

        // Not every movement of the arms ends with the states.
        animator.Play(PersonController.Free, PersonController.Arms);
    }
}
