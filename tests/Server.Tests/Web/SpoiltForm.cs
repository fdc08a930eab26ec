using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Primitives;

namespace Kobura.ServerTests.Web;

/// <summary>A form that has whatever an action looks for, and notes what that was.</summary>
/// <param name="valueOf">What stands in a field; null if it is missing.</param>
internal sealed class SpoiltForm(Func<string, string?> valueOf) : IFormCollection
{
    public HashSet<string> Asked { get; } = [];

    public int Count => Asked.Count;

    public ICollection<string> Keys => Asked;

    public IFormFileCollection Files { get; } = new FormFileCollection();

    public StringValues this[string key] => TryGetValue(key, out var value) ? value : StringValues.Empty;

    public bool ContainsKey(string key) => TryGetValue(key, out _);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out StringValues value)
    {
        Asked.Add(key);
        value = valueOf(key);
        return value.Count > 0;
    }

    public IEnumerator<KeyValuePair<string, StringValues>> GetEnumerator() => Asked.Select(k => KeyValuePair.Create(k, this[k])).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
