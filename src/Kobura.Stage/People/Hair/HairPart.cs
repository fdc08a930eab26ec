namespace Kobura.Stage.People;

/// <summary>A line of a recipe: its first word and its numbers.</summary>
internal sealed record HairPart(string Kind, IReadOnlyDictionary<string, float> Numbers)
{
    public float this[string name, float usual] => Numbers.GetValueOrDefault(name, usual);
}
