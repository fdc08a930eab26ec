using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>Lets an object grow out of nothing, and shrink away after some seconds.</summary>
public sealed class Passing : Component
{
    private const float GrowthSeconds = 0.35f;

    private float _age;

    public float LifeSeconds { get; set; } = 3f;

    protected override void OnFrame(float seconds)
    {
        _age += seconds;
        Transform.LocalScale = new Vector3(Math.Clamp(MathF.Min(_age, LifeSeconds - _age) / GrowthSeconds, 0.01f, 1f));
        if (_age >= LifeSeconds)
        {
            Object.Destroy();
        }
    }
}
