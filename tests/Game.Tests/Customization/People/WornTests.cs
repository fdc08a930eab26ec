/*
 * Checks that worn pieces come and go by themselves while the body mesh stays, and that hair gives
 * way to them. The test measures the hair, adds a backpack and a hat, changes the look, takes both
 * off and measures again.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Customization.People;

public sealed class WornTests
{
    [Fact]
    public void Pieces_come_and_go_while_the_body_stays_and_hair_makes_room_for_them()
    {
        using var world = new World(GameComposition.Catalogue(), log: new Log { Write = static line => Assert.Fail(line) });
        var person = PersonBuilder.Build(world.Create("person"), new Look { Hair = "HAIR_STYLE_33", Accessories = [new("glasses", Color.FromHex("#4C78B8"))] });
        person.Finish();
        var (worn, body) = (person.Object.Get<Worn>()!, person.Body.Mesh);
        Assert.Equal(Color.FromHex("#4C78B8"), worn["glasses"]!.Material.Tint);

        var (loose, high) = Hair();
        worn.PutOn("back", "backpack");
        worn.PutOn("hat", "hat");
        person.Finish();
        Assert.True(Hair().Tips < loose - 0.03f);
        Assert.True(Hair().Top < high - 0.04f);

        // A new look swaps only its own accessories: the glasses go and the bow comes, but the hat
        // from PutOn stays.
        person.Look = person.Look with { Accessories = [new("bow")], HairColor = Color.Black };
        person.Finish();
        Assert.Null(worn["glasses"]);
        Assert.NotNull(worn["bow"]);
        Assert.NotNull(worn["hat"]);
        worn.TakeOff("hat");
        worn.TakeOff("back");
        person.Finish();
        // The tips may end up to 0.01 away, while the top must return exactly.
        Assert.Equal(loose, Hair().Tips, 0.01f);
        Assert.Equal(high, Hair().Top);
        Assert.Same(body, person.Body.Mesh);

        (float Tips, float Top) Hair()
        {
            // A second of frames lets the hair settle before it is measured.
            world.Run(1f);
            var piece = person.Object.GetBelow<HairPiece>()!.Object;
            return (piece.Get<Skeleton>()!["HairLower0"]!.Point(Vector3.Zero).Z, piece.Get<SkinnedMeshRenderer>()!.Mesh!.Bounds.Max.Y);
        }
    }
}
