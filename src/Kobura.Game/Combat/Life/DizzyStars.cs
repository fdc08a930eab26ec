/*
 * Lets four stars circle above a dizzy person's head. Show adds or removes the component; OnStart
 * creates the stars, and OnFrame places them anew each time. They are objects of their own in the
 * world and not attached to the person, so OnDestroy has to remove them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Combat;

public sealed class DizzyStars : Component
{
    private const int StarCount = 4;

    private const float HeightMetres = 0.42f, CircleRadiusMetres = 0.3f;

    private const float RadiansPerSecond = 2.6f;

    private readonly List<SceneObject> _stars = [];
    private float _turn;

    public static void Show(SceneObject who, bool isDizzy)
    {
        if (isDizzy)
        {
            // A repeated call keeps the existing ring instead of adding a second one.
            who.GetOrAdd<DizzyStars>();
        }
        else
        {
            who.Get<DizzyStars>()?.Destroy();
        }
    }

    protected override void OnStart()
    {
        for (int i = 0; i < StarCount; i++)
        {
            var star = World.Create("DizzyStar");
            star.Add<TextLabel>(static l => (l.Text, l.IsRich, l.LetterMetres, l.Color) = ("<icon=star>", true, 0.13f, Palette.Mustard));
            _stars.Add(star);
        }
    }

    protected override void OnFrame(float seconds)
    {
        _turn += seconds * RadiansPerSecond;
        // Follows the head bone, so the stars go along when the body falls; without that bone, the
        // object's own position serves.
        var head = (Object.Get<Skeleton>()?["Head"]?.Position ?? Transform.Position) + (Vector3.UnitY * HeightMetres);
        for (int i = 0; i < _stars.Count; i++)
        {
            // Spaces the stars a quarter turn apart; a full circle takes about 2.4 seconds. The
            // small sine in the height below tilts the ring by 5 cm to either side.
            var (sin, cos) = MathF.SinCos(_turn + (i * MathF.Tau / StarCount));
            _stars[i].Transform.Position = head + new Vector3(cos * CircleRadiusMetres, sin * 0.05f, sin * CircleRadiusMetres);
        }
    }

    protected override void OnDestroy() => _stars.ForEach(static s => s.Destroy());
}
