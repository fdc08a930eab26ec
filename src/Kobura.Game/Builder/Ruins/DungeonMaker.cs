using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Builder;

/// <summary>Puts up whole ruins from ready pieces, as plans of the table "ruins" say.</summary>
internal static class DungeonMaker
{
    [Listed(Order = 5)]
    private static readonly BuilderPage Page = new("school", "Ruins", static s => new Column
    {
        Gap = 8f,
        Children =
        {
            new Label("Sunny old walls, put up at once where you look.", Roles.Caption),
            TextTable.Read("ruins").Blocks.Select(plan => new Button(plan.Name, () => s.Build([.. RuinPiece.Read(plan).Select(static p => (p.Kind, p.Place))]), Roles.Button) { Name = plan.Name }),
        },
    });

    /// <summary>A piece for each pattern of open sides, under the name of its template.</summary>
    [CatalogueFamily("ruins")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var kind in ThingKind.All.Where(static k => k.Name.StartsWith("VW_MAP_DUNGEON_", StringComparison.Ordinal)))
        {
            bool[] open = [.. kind.Name.Split('_')[^4..].Select(static digit => digit == "1")];
            catalogue.AddTemplate(kind.Template, new Places.Building.Prop(m => RuinModel.Draw(m, open)).Build);
        }
    }
}
