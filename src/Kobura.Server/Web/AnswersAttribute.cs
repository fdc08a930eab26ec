using Kobura.Protocol.Texts;

namespace Kobura.Server.Web;

/// <summary>Names of the actions that a class answers when it is more than the one it is called after.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AnswersAttribute(params string[] names) : Attribute
{
    /// <summary>A table of "content/server" whose first column has the names.</summary>
    public string? ListedIn { get; init; }

    public IEnumerable<string> Names => ListedIn is null ? names : TextTable.Read(ListedIn, "server").Rows.Select(static row => row[0]);
}
