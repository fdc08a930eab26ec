using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Combat;

public sealed class DizzyStars : Component
{
    private const int Count = 4;

    private const float Above = 0.42f, Round = 0.3f;

    private const float Pace = 2.6f;

    private readonly List<SceneObject> _stars = [];
    private float _turn;

    public static void Show(SceneObject who, bool isDizzy)
    {
        if (isDizzy)
        {
            who.GetOrAdd<DizzyStars>();
        }
        else
        {
            who.Get<DizzyStars>()?.Destroy();
        }
    }

    protected override void OnStart()
    {
        for (int i = 0; i < Count; i++)
        {
            var star = World.Create("DizzyStar");
            star.Add<TextLabel>(static l => (l.Text, l.IsRich, l.Size, l.Color) = ("<icon=star>", true, 0.13f, Palette.Mustard));
            _stars.Add(star);
        }
    }

    protected override void OnFrame(float seconds)
    {
        _turn += seconds * Pace;
        var head = (Object.Get<Skeleton>()?["Head"]?.Position ?? Transform.Position) + (Vector3.UnitY * Above);
        for (int i = 0; i < _stars.Count; i++)
        {
            var (sin, cos) = MathF.SinCos(_turn + (i * MathF.Tau / Count));
            _stars[i].Transform.Position = head + new Vector3(cos * Round, sin * 0.05f, sin * Round);
        }
    }

    protected override void OnDestroy() => _stars.ForEach(static s => s.Destroy());
}
