using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Island;

/// <summary>The effects of potions and found boosts. They last beyond the map.</summary>
public sealed class Boosts : WorldSystem
{
    private const float FoundSeconds = 20f;

    private const int DrunkTimes = 3;

    private static readonly (float Seconds, string Over)[] Kinds =
        [
            (60f, "Triple strength is over"), (180f, "The lucky hits are over"), (60f, "The sure chests are over"), (60f, "Monsters can hurt you again"),
            (FoundSeconds, "The strength that you found is over"),
        ];

    private readonly double[] _ends = new double[Kinds.Length];
    private int _found = 1;

    public int Strength => (IsOn(Boost.Strength) ? DrunkTimes : 1) * (IsOn(Boost.Found) ? _found : 1);

    public bool IsOn(Boost kind) => _ends[(int)kind] > 0;

    public float Left(Boost kind) => MathF.Max(0f, (float)(_ends[(int)kind] - World.Time.Now));

    public void Begin(Boost kind) => _ends[(int)kind] = World.Time.Now + Kinds[(int)kind].Seconds;

    public void Find(int times)
    {
        _found = times;
        Begin(Boost.Found);
    }

    protected override void OnFrame(float seconds)
    {
        for (int i = 0; i < _ends.Length; i++)
        {
            _ends[i] += _ends[i] > 0 && Invasion.Rests(World) ? seconds : 0f;
            if (_ends[i] > 0 && World.Time.Now >= _ends[i])
            {
                _ends[i] = 0;
                MotionTextManager.Instance.instentiateTextWithMotion2D(Kinds[i].Over);
            }
        }
    }
}
