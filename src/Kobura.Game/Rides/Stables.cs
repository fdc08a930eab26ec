using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Rides;

/// <summary>Puts the stables into a map that has some.</summary>
[PartOf(Home.Map)]
public sealed class Stables : Component
{
    protected override void OnStart()
    {
        foreach (var row in TextTable.Read("stables").Rows.Where(r => r[0] == World.ActiveScene.Name))
        {
            float Number(int cell) => float.Parse(row[cell], CultureInfo.InvariantCulture);
            var sky = new Vector3(Number(1), 60f, Number(2));
            if (World.Get<PhysicsWorld>().Raycast(sky, -Vector3.UnitY, out var ground, 80f))
            {
                OwnHorse.WaitAt(World.Spawn(StableTemplate.Name, ground.Point, Angles.ToRotation(0f, Number(3), 0f)));
            }
        }
    }
}
