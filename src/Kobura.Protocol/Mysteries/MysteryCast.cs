using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Mysteries;

/// <summary>A person of the story whom administrators can dress. The person's number never changes.</summary>
public sealed record MysteryCast(string Key, int Number, string Description)
{
    public const string Heroine = "Miyane_Kobura";

    private static readonly Lazy<IReadOnlyList<MysteryCast>> BuiltIn = new(
        static () => [.. TextTable.Read("people", "mysteries").Rows.Select(static r => new MysteryCast(r[0], r.Number(1), r[2]))]);

    public static IReadOnlyList<MysteryCast> All => BuiltIn.Value;

    public string Name => Key.Replace('_', ' ');

    public static MysteryCast? Find(string key) => All.FirstOrDefault(p => p.Key == key || p.Name == key);
}
