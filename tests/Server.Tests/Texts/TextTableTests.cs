/*
 * Checks how TextTable turns text into rows and named blocks, both from a string with Parse and
 * from files with Read. Lines above the first heading in brackets become rows with cells split at
 * "|", and lines below a heading become entries of that block.
 */
using Kobura.Protocol.Texts;
using Xunit;

namespace Kobura.ServerTests.Texts;

public sealed class TextTableTests
{
    /// <summary>
    /// The first "=" splits an entry, so size is "3 = three". The heading A comes twice and must
    /// give one block, with the names x and z in order.
    /// </summary>
    private const string Text = "# note\ncat | 120 | \n\n[A] more = less\nsize = 3 = three\nname = x\n[B]\nname = y\n[A] more = less\nname = z\n";

    [Theory]
    [InlineData("\n")]
    [InlineData("\r\n")]
    public void Rows_and_blocks_are_read_whatever_the_line_ends(string end)
    {
        var table = TextTable.Parse(Text.Replace("\n", end));
        // The bar at the end of the row makes a third, empty cell.
        Assert.Equal(["cat", "120", ""], Assert.Single(table.Rows).Cells);
        Assert.Equal(120, table.Rows[0].Number(1));
        Assert.Equal([("A", "more = less"), ("B", "")], table.Blocks.Select(static b => (b.Name, b.About)));
        // An unknown key gives an empty text, not an exception.
        Assert.Equal(("3 = three", ""), (table.Blocks[0]["size"], table.Blocks[0]["colour"]));
        Assert.Equal(["x", "z"], table.Blocks[0].All("name"));
    }

    [Fact]
    public void Errors_name_the_file_and_the_line()
    {
        var table = TextTable.Parse(Text, "pets.txt");
        Assert.Contains("pets.txt, line 2", Assert.Throws<FormatException>(() => table.Rows[0].Number(0)).Message);
        Assert.Contains("pets.txt, line 2", Assert.Throws<FormatException>(() => table.Rows[0][3]).Message);
        Assert.Contains("pets.txt, line 2", Assert.Throws<FormatException>(() => table.Rows[0].Value).Message);
    }

    [Fact]
    public void Several_files_are_one_table()
    {
        string folder = Directory.CreateTempSubdirectory("kobura-").FullName;
        Directory.CreateDirectory(Path.Combine(folder, "pets"));
        File.WriteAllText(Path.Combine(folder, "pets.txt"), "cat\n[Names]\ncat = Mimi");
        File.WriteAllText(Path.Combine(folder, "pets", "birds.txt"), "robin\n[Names]\nrobin = Pip");

        var table = TextTable.Read("pets", folder);
        // The file pets.txt comes before those in the folder pets, and the two Names blocks merge
        // into one.
        Assert.Equal(["cat", "robin"], table.Rows.Select(static r => r.Text));
        Assert.Equal("Pip", Assert.Single(table.Blocks)["robin"]);
        Assert.Throws<FileNotFoundException>(() => TextTable.Read("plants", folder));
        Directory.Delete(folder, recursive: true);
    }
}
