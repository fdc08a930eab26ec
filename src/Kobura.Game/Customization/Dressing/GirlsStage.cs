using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Shows a girl on the square beside the start scene's terrace. The previous and the next girl of the list stand behind her.</summary>
internal sealed class GirlsStage
{
    // On the square beside the start scene's terrace.
    private static readonly Vector3[] Places = [new(13.4f, 0.02f, 40.6f), new(12f, 0.02f, 39.55f), new(12f, 0.02f, 41.65f)];

    private readonly SceneObject[] _girls;

    public GirlsStage(World world) => _girls = [.. Places.Select(place =>
    {
        var girl = world.Create("Girl on stage");
        girl.Transform.SetPositionAndRotation(place, Angles.ToRotation(0f, 82f, 0f));
        return girl;
    })];

    public void Show(EquippedKoburaTransfer front, EquippedKoburaTransfer before, EquippedKoburaTransfer after)
    {
        _girls[0].Dress(front);
        _girls[1].Dress(before);
        _girls[2].Dress(after);
    }

    public void SetVisible(bool visible)
    {
        foreach (var girl in _girls)
        {
            girl.ActiveSelf = visible;
        }
    }

    public void Play(string movement) => _girls[0].Get<Animator>()?.Play(movement);

    public void Clear()
    {
        foreach (var girl in _girls)
        {
            girl.Destroy();
        }
    }
}
