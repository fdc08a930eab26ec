using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Builder;

/// <summary>Lets players build around the middle of some maps that have no building ground of their own.</summary>
[PartOf(Home.Map, Order = -10)]
public sealed class MapGrounds : Component
{
    private static readonly Dictionary<string, float> RadiusMetres = new()
    {
        [AllStaticMemberVariable.SCENE_GIRL_QZ] = 130f,
        [AllStaticMemberVariable.SCENE_GIRL_QZ_PARTY] = 60f,
        [AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE] = 50f,
    };

    protected override void OnWake()
    {
        if (World.First<BuildingGround>() is null && RadiusMetres.TryGetValue(Object.Scene.Name, out float radius))
        {
            World.Create("BuildingGround").Add<BuildingGround>(g => g.Radius = radius);
        }
    }
}
