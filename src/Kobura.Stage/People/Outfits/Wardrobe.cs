namespace Kobura.Stage.People;

/// <summary>
/// All outfits by key, read from recipes:
/// <code>
/// [KEY] girl like OTHER
/// skirt slate pleats=20
/// </code>
/// A line replaces the inherited line with the same first word; "-word" drops it. Order counts: later lines lie on top. Keys in small letters are
/// only there for "like".
/// </summary>
internal sealed partial class Wardrobe
{
    private static readonly Lazy<Wardrobe> LazyShared = new(static () => new Wardrobe(School, Leisure, ColorVariants, SmallAvatarOutfits));
    private readonly Lock _changing = new();

    // Worker threads read this dictionary, so changes replace it as a whole.
    private volatile Dictionary<string, Outfit> _outfits = new(StringComparer.Ordinal);

    public Wardrobe(params string[] recipes)
    {
        foreach (string recipe in recipes)
        {
            foreach (string block in recipe.Split('[', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            {
                var outfit = Read(block.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
                _outfits[outfit.Key] = outfit;
            }
        }
    }

    public static Wardrobe Shared => LazyShared.Value;

    public IEnumerable<string> Keys => _outfits.Keys.Where(IsWearable);

    public Outfit? Find(string key) => IsDyed(key) ? FindDyed(key) : _outfits.GetValueOrDefault(key);

    public bool Has(string key) => _outfits.ContainsKey(key) && IsWearable(key);

    /// <summary>Returns false if the outfit after "like" is unknown, or legs, shoes or top are missing.</summary>
    /// <param name="head">The rest of the recipe's first line, such as "girl like OTHER".</param>
    public bool TryAdd(string key, string head, string[] recipe)
    {
        string[] words = head.Split(' ');
        int like = Array.IndexOf(words, "like");
        if (like >= 0 && !(like + 1 < words.Length && _outfits.ContainsKey(words[like + 1])))
        {
            return false;
        }

        var outfit = Read([$"{key}] {head}", .. recipe]);
        if (outfit.Pieces.Select(static p => p.Name).Intersect(["legs", "shoes", "top"]).Count() < 3)
        {
            return false;
        }

        lock (_changing)
        {
            _outfits = new(_outfits, StringComparer.Ordinal) { [key] = outfit };
        }

        return true;
    }

    public void Remove(Predicate<string> which)
    {
        lock (_changing)
        {
            _outfits = new(_outfits.Where(o => !which(o.Key)), StringComparer.Ordinal);
        }
    }

    private static bool IsWearable(string key) => !char.IsLower(key[0]) && !IsDyed(key);

    private Outfit Read(string[] lines)
    {
        string[] head = lines[0].Split([']', ' '], StringSplitOptions.RemoveEmptyEntries);
        int like = Array.IndexOf(head, "like");
        var parent = like < 0 ? null : _outfits[head[like + 1]];
        var pieces = new List<Piece>(parent?.Pieces ?? []);
        foreach (string line in lines.Skip(1))
        {
            var piece = new Piece(line.TrimStart('-'));
            int old = pieces.FindIndex(p => p.Id == piece.Id);
            if (line[0] == '-')
            {
                pieces.RemoveAt(old);
            }
            else if (old >= 0)
            {
                pieces[old] = piece;
            }
            else
            {
                pieces.Add(piece);
            }
        }

        var kind = head.Contains("boy") ? BodyKind.Boy : head.Contains("teacher") ? BodyKind.Teacher : head.Contains("girl") ? BodyKind.Girl : parent?.Kind ?? BodyKind.Girl;
        return new Outfit(head[0], kind, pieces);
    }
}
