using Kobura.Protocol.Texts;

namespace Kobura.Server.Web;

/// <summary>Names of the actions that a class answers, if there are several or the name differs from the class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AnswersAttribute(params string[] names) : Attribute
{
    /// <summary>Name of a table in "content/server" whose first column lists the actions.</summary>
    public string? ListedIn { get; init; }

    public IEnumerable<string> Names => ListedIn is null ? names : TextTable.Read(ListedIn, "server").Rows.Select(static row => row[0]);
}
