namespace Kobura.Engine;

/// <summary>A sound that another thread makes while the game goes on. It plays from its beginning as soon as it is made.</summary>
internal sealed class ComingSound : Sound
{
    private readonly Task<Sound> _made;

    public ComingSound(string name, Func<Sound?> make)
        : base(name, [])
    {
        // A thread of its own, so that a short sound doesn't wait in the workers' queue. A faulty sound becomes a short silence.
        _made = Task.Factory.StartNew(() => make() ?? new Sound(name, new short[SampleRate / 100]), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }

    public override bool IsMade => _made.IsCompletedSuccessfully;

    public override int Length => IsMade ? _made.Result.Length : 0;

    public override float PitchVariation => IsMade ? _made.Result.PitchVariation : 0f;

    internal override bool IsStereo => IsMade && _made.Result.IsStereo;

    internal override void Read(int from, Span<short> left, Span<short> right) => _made.Result.Read(from, left, right);
}
