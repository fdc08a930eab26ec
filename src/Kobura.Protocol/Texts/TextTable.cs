namespace Kobura.Protocol.Texts;

/// <summary>
/// A table of the game's content. It can have rows, blocks, or both:
/// <code>
/// # a note
/// cell | cell | cell
///
/// [name] more about it
/// field = value
/// </code>
/// The table "goods" consists of the file "goods.txt" and all files in the folder "goods" beside it. So each subsystem can add its own file.
/// </summary>
public sealed class TextTable
{
    private static readonly string Content = Path.Combine(AppContext.BaseDirectory, "content");

    private readonly TextBlock _unnamedBlock = new("", "");
    private readonly List<TextBlock> _blocks = [];

    private TextTable()
    {
    }

    /// <summary>Blocks with the same head are joined.</summary>
    public IReadOnlyList<TextBlock> Blocks => _blocks;

    /// <summary>The lines before the first head of each file.</summary>
    public IReadOnlyList<TextLine> Rows => _unnamedBlock.Lines;

    public static TextTable Read(string name, string folder = "tables")
    {
        string path = Path.Combine(Content, folder, name);
        var files = new List<string>();
        if (File.Exists(path + ".txt"))
        {
            files.Add(path + ".txt");
        }

        if (Directory.Exists(path))
        {
            files.AddRange(Directory.EnumerateFiles(path, "*.txt").Order(StringComparer.Ordinal));
        }

        if (files.Count == 0)
        {
            throw new FileNotFoundException($"The table {folder}/{name} is missing", path + ".txt");
        }

        var table = new TextTable();
        foreach (string file in files)
        {
            table.Add(File.ReadAllText(file), Path.GetRelativePath(Content, file));
        }

        return table;
    }

    public static TextTable Parse(string text, string source = "table")
    {
        var table = new TextTable();
        table.Add(text, source);
        return table;
    }

    private void Add(string text, string source)
    {
        var block = _unnamedBlock;
        int number = 0;
        foreach (var part in text.AsSpan().EnumerateLines())
        {
            number++;
            var line = part.Trim();
            if (line.IsEmpty || line[0] == '#')
            {
                continue;
            }

            int end = line[0] == '[' ? line.IndexOf(']') : -1;
            if (end > 0)
            {
                block = Block(line[1..end].Trim().ToString(), line[(end + 1)..].Trim().ToString());
                continue;
            }

            block.Add(new TextLine(line.ToString(), source, number));
        }
    }

    private TextBlock Block(string name, string about)
    {
        var block = _blocks.Find(b => b.Name == name && b.About == about);
        if (block is null)
        {
            _blocks.Add(block = new TextBlock(name, about));
        }

        return block;
    }
}
