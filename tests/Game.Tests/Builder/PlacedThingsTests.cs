/*
 * Checks the text form of a list of placed things: writing and reading it back, sorting out bad
 * lines, and keeping to a limit. A bad line costs that one thing, whereas a header with a newer
 * number makes Read return null for the whole text.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Xunit;

namespace Kobura.GameTests.Builder;

public sealed class PlacedThingsTests
{
    private const string Header = "kobura things 2\n";

    [Fact]
    public void A_document_comes_back_from_its_text()
    {
        var things = new PlacedThings();
        for (int i = 0; i < 50; i++)
        {
            var kind = ThingKind.All[i % ThingKind.All.Count];
            var form = new Form(new Vector3(i - 20.123f, 0.25f, -i), Angles.ToRotation(0f, i * 7f, 0f), new Vector3(1f, 1.2f, 1f), i % 2 == 0 ? Color.FromHex("#FFE6F4") : null);
            things.Put(new PlacedThing(PlacedThing.NewId(), kind, form, i));
        }

        string text = things.ToText();
        // Texts are compared and not things, so digits that get lost in writing would not matter.
        Assert.Equal(text, PlacedThings.Read(text)!.ToText());
    }

    /// <summary>
    /// A null stands for a line that is dropped. The unknown later=7 is left out and the rest of
    /// its line kept. The form without names is rewritten with names, and a size of 100 on each
    /// axis is omitted.
    /// </summary>
    [Theory]
    [InlineData(
        "0123456789ab wall at=1000,0,0 turn=0,900,0 size=-1000,10,100 pattern=bricks number=4 later=7",
        "0123456789ab wall at=1000,0,0 turn=0,900,0 size=-1000,10,100 pattern=bricks number=4")]
    [InlineData("0123456789ab bench 1000 0 0 0 900 0 100 100 100 FFE6F4 7 12", "0123456789ab bench at=1000,0,0 turn=0,900,0 color=FFE6F4 photo=12")]
    [InlineData("0123456789ab bench at=0,0,0 size=100,1001,100", null)]
    [InlineData("0123456789ab bench at=0,0,0 size=100,0,100", null)]
    [InlineData("0123456789ab volcano at=0,0,0", null)]
    [InlineData("../../up bench at=0,0,0", null)]
    [InlineData("0123456789ab bench at=0,0,NaN", null)]
    [InlineData("0123456789ab bench at=0,0,0 at=1,0,0", null)]
    [InlineData("0123456789ab bench 0 0 0", null)]
    public void Lines_from_outside_become_valid_things_or_none(string line, string? kept) =>
        Assert.Equal(kept, PlacedThings.Read(Header + line)!.SingleOrDefault()?.ToText());

    [Fact]
    public void A_list_has_a_limit_and_a_newer_format_is_refused()
    {
        // The format x12 pads to twelve hex digits, so 255 becomes 0000000000ff and no id comes
        // twice.
        string endless = Header + string.Concat(Enumerable.Range(0, 9000).Select(static i => $"{i:x12} bench at=0,0,0\n"));
        Assert.Equal(PlacedThings.MostThings, PlacedThings.Read(endless)!.Count);
        Assert.Null(PlacedThings.Read("kobura things 3\n"));
    }
}
