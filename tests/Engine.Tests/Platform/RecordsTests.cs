/*
 * Checks how records are read from JSON and written back: gaps fall back to the defaults of the
 * fields, and unreadable text gives null through TryFromJson.
 */
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Platform;

public sealed class RecordsTests
{
    private sealed class Look : LastingRecord
    {
        public string Hair = "short";
        public List<int> Rings = [1];
        public float Size = 1f;
    }

    private sealed class Shelf
    {
        public List<Look> Looks = [];
    }

    [Fact]
    public void Missing_and_null_fields_keep_their_defaults_and_unknown_ones_survive()
    {
        // Hair is null and Rings is missing, so both keep their initial values, while the quoted
        // "1.5" is read as a number and written back without quotes.
        var look = Records.FromJson<Look>("""{"Hair":null,"Size":"1.5","FromTheFuture":{"a":1}}""");
        Assert.Equal(("short", 1.5f, 1), (look.Hair, look.Size, look.Rings.Count));
        Assert.Equal("""{"Hair":"short","Rings":[1],"Size":1.5,"FromTheFuture":{"a":1}}""", Records.ToJson(look));
    }

    /// <summary>
    /// The empty object is an entry of its own and gets the default "short". Just the two nulls go.
    /// </summary>
    [Fact]
    public void Null_entries_of_lists_are_left_out() =>
        Assert.Equal(["long", "short"], Records.FromJson<Shelf>("""{"Looks":[null,{"Hair":"long"},null,{}]}""").Looks.Select(static look => look.Hair));

    [Fact]
    public void Texts_from_outside_that_are_no_record_give_nothing()
    {
        Assert.Null(Records.TryFromJson<Look>("FAIL"));
        Assert.Null(Records.TryFromJson<Look>("""{"Size":"wide"}"""));
        Assert.Null(Records.TryFromJson<Look>(""));
    }
}
