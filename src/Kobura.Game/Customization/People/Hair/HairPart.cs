namespace Kobura.Game.Customization.People;

/// <summary>A tail, bun, braid or single lock.</summary>
internal sealed record HairPart(string Kind, IReadOnlyDictionary<string, float> Numbers)
{
    public float this[string name, float usual] => Numbers.GetValueOrDefault(name, usual);
}
