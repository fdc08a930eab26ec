/*
 * Keeps one end time for each kind of boost, in world time, with 0 for a boost that is off. Begin
 * sets the end time, the queries read it, and OnFrame sets it back to 0 and tells the player once
 * the time has come.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Island;

/// <summary>The effects of potions and found boosts. They go on if the player changes the map.</summary>
public sealed class Boosts : WorldSystem
{
    private const float FoundSeconds = 20f;

    private const int StrengthPotionFactor = 3;

    /// <summary>
    /// The row number is the value of the Boost, so both must keep the same order.
    /// </summary>
    private static readonly (float Seconds, string Over)[] Kinds =
        [
            (60f, "Triple strength is over"), (180f, "The lucky hits are over"), (60f, "The sure chests are over"), (60f, "Monsters can hurt you again"),
            (FoundSeconds, "The strength that you found is over"),
        ];

    private readonly double[] _endTimes = new double[Kinds.Length];
    private int _foundFactor = 1;

    /// <summary>
    /// The factors multiply: a strength potion together with a found factor of 2 gives 3 * 2 = 6.
    /// </summary>
    public int BlowFactor => (IsOn(Boost.Strength) ? StrengthPotionFactor : 1) * (IsOn(Boost.Found) ? _foundFactor : 1);

    public bool IsOn(Boost kind) => _endTimes[(int)kind] > 0;

    public float SecondsLeft(Boost kind) => MathF.Max(0f, (float)(_endTimes[(int)kind] - World.Time.Now));

    /// <summary>
    /// Beginning again replaces the time left and doesn't add to it: strength with 40 seconds left
    /// goes back to 60.
    /// </summary>
    public void Begin(Boost kind) => _endTimes[(int)kind] = World.Time.Now + Kinds[(int)kind].Seconds;

    public void BeginFound(int times)
    {
        _foundFactor = times;
        Begin(Boost.Found);
    }

    protected override void OnFrame(float seconds)
    {
        for (int i = 0; i < _endTimes.Length; i++)
        {
            // While the island is paused, the end moves on with the clock, so the time left stays
            // the same.
            _endTimes[i] += _endTimes[i] > 0 && Invasion.IsPaused(World) ? seconds : 0f;
            if (_endTimes[i] > 0 && World.Time.Now >= _endTimes[i])
            {
                _endTimes[i] = 0;
                MotionTextManager.Instance.instentiateTextWithMotion2D(Kinds[i].Over);
            }
        }
    }
}
