using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Places.Building;
using Kobura.Protocol.Texts;
using Xunit;

namespace Kobura.GameTests.Builder;

public sealed class CatalogueTests
{
    [Fact]
    public void Everything_in_it_can_be_placed_and_many_small_parts_can_be_worn()
    {
        using var world = new World(new Catalogue(typeof(Model).Assembly));
        Assert.All(ThingKind.All, kind =>
        {
            Assert.True(world.Catalogue.HasTemplate(kind.Template), kind.Template);
            Assert.InRange(EditedThing.BoundsOf(world.Spawn(kind.Template)).Size.Length(), 0.1f, 60f);
        });
        Assert.All(TextTable.Read("houses").Blocks, static house => Assert.NotEmpty(HousePiece.Read(house)));
        Assert.True(ThingKind.All.Count >= 120);
        Assert.True(ThingKind.All.Count(static k => k.Weight <= 9) >= 40);
    }

    [Fact]
    public void In_ruins_every_way_goes_on_and_one_leads_out()
    {
        Assert.All(TextTable.Read("ruins").Blocks, plan =>
        {
            var pieces = RuinPiece.Read(plan).ToDictionary(static p => p.Place);
            Assert.Equal(plan.Lines.Count, pieces.Count);
            var ways = pieces.Values.SelectMany(static p => Enumerable.Range(0, 4).Select(side => (Piece: p, Side: side))).ToArray();
            Assert.All(ways, w => Assert.True(!pieces.TryGetValue(w.Piece.Place + RuinPiece.Anchor(w.Side), out var next) || IsOpen(w.Piece, w.Side) == IsOpen(next, (w.Side + 2) % 4), $"{plan.Name} {w.Piece.Place}"));
            Assert.Contains(ways, w => IsOpen(w.Piece, w.Side) && !pieces.ContainsKey(w.Piece.Place + RuinPiece.Anchor(w.Side)));
        });

        static bool IsOpen(RuinPiece piece, int side) => piece.Kind.Name.Split('_')[^4..][side] == "1";
    }
}
