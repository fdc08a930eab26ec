/*
 * Holds a part's kind and its named numbers, where a missing name yields the caller's usual value.
 */
namespace Kobura.Stage.People;

internal sealed record HairPart(string Kind, IReadOnlyDictionary<string, float> Numbers)
{
    public float this[string name, float usual] => Numbers.GetValueOrDefault(name, usual);
}
