using System.Globalization;

namespace Kobura.Game.Customization.People;

/// <summary>
/// The recipe of a hair style. The hair is one shell around the head whose lower edge runs out into locks, and
/// further parts such as tails and buns. Heights are in metres above the ground, places around the head run from 0
/// (behind) over 0.25 (the wearer's right) and 0.5 (in front) to 1.
/// </summary>
internal sealed record HairStyle(string Key)
{
    private readonly Dictionary<string, float> _numbers = [];

    public IReadOnlyList<HairPart> Parts { get; init; } = [];

    public float this[string name, float usual] => _numbers.GetValueOrDefault(name, usual);

    /// <summary>Reads "name=number" words; a word with a colon is a further part, such as "tail:around=0".</summary>
    public static HairStyle Read(string key, string recipe)
    {
        var parts = new List<HairPart>();
        var style = new HairStyle(key) { Parts = parts };
        var numbers = style._numbers;
        foreach (string word in recipe.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (word.EndsWith(':'))
            {
                numbers = [];
                parts.Add(new HairPart(word[..^1], numbers));
                continue;
            }

            string[] pair = word.Split('=');
            numbers[pair[0]] = float.Parse(pair[1], CultureInfo.InvariantCulture);
        }

        return style;
    }
}
