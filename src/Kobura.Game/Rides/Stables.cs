/*
 * Places the stables of the current map. OnStart reads the rows for the active scene, and
 * FindFreeGround looks for level, open ground near each wanted place. A row without such ground
 * gets no stable.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Rides;

[PartOf(Home.Map)]
public sealed class Stables : Component
{
    private const float FreeRadiusMetres = 2.2f;

    private readonly List<Collider> _obstacles = [];

    protected override void OnStart()
    {
        foreach (var row in TextTable.Read("stables").Rows.Where(r => r[0] == World.ActiveScene.Name))
        {
            // The invariant culture reads a decimal point the same way under any system language.
            float Number(int cell) => float.Parse(row[cell], CultureInfo.InvariantCulture);
            if (FindFreeGround(new Vector2(Number(1), Number(2))) is { } ground)
            {
                OwnHorse.WaitAt(World.Spawn(StableTemplate.Name, ground, Angles.ToRotation(0f, Number(3), 0f)));
            }
        }
    }

    private Vector3? FindFreeGround(Vector2 wanted)
    {
        var physics = World.Get<PhysicsWorld>();
        for (int i = 0; i < 24; i++)
        {
            // Searches at the wanted place, then in two circles around it.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
            // The whole-number division gives a radius of 0 for i below 8, then 2 and 4 m. For i =
            // 10 the angle is 450 degrees, which puts the point 2 m along x.
            var at = wanted + (new Vector2(sin, cos) * (i / 8 * 2f));
            _obstacles.Clear();
            // Accepts slopes up to about 25 degrees. The sphere's lowest point is 0.4 m above the
            // hit, so level ground itself doesn't count as an obstacle.
            if (physics.Raycast(new Vector3(at.X, 60f, at.Y), -Vector3.UnitY, out var ground, 80f) && ground.Normal.Y > 0.9f
                && physics.OverlapSphere(ground.Point + new Vector3(0f, FreeRadiusMetres + 0.4f, 0f), FreeRadiusMetres, _obstacles) == 0)
            {
                return ground.Point;
            }
        }

        return null;
    }
}
