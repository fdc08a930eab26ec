/*
 * Fills the builder page that puts up houses and ruins, and gives the dungeon pieces their models.
 * Each block of the two text tables becomes a button, and its plan is read only on a click. Pieces
 * of a ruin are turned into unrotated house pieces that keep their number, so both kinds go
 * through the same Build.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Builder;

internal static class DungeonMaker
{
    [Listed(Order = 5)]
    private static readonly BuilderPage Page = new("school", "Houses and ruins", static s => new Column
    {
        Gap = 8f,
        Children =
        {
            new Label("Put up at once where you look.", Roles.Caption),
            TextTable.Read("houses").Blocks.Select(house => Button(house.Name, () => s.Build(HousePiece.Read(house)))),
            new Widget { Height = 8f },
            TextTable.Read("ruins").Blocks
                .Select(
                    plan => Button(
                        plan.Name,
                        () => s.Build([.. RuinPiece.Read(plan, fault => s.World.Log.Error(fault))
                            .Select(static p => new HousePiece(p.Kind, new Form(p.Place, Quaternion.Identity, Vector3.One)) { Number = p.Number })]))),
        },
    });

    private static Button Button(string name, Action build) => new(name, build, Roles.Button) { Name = name };

    /// <summary>The end of a piece's name tells which sides are open.</summary>
    [CatalogueFamily("ruins")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var kind in ThingKind.All.Where(static k => k.Name.StartsWith("VW_MAP_DUNGEON_", StringComparison.Ordinal)))
        {
            // The last four parts of the name, in the order that RuinModel.Draw expects: an ending
            // of 1_0_1_0 is open at the top and bottom.
            bool[] open = [.. kind.Name.Split('_')[^4..].Select(static digit => digit == "1")];
            catalogue.AddTemplate(kind.Template, new Prop(m => RuinModel.Draw(m, open)).Build);
        }
    }
}
