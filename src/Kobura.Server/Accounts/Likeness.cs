namespace Kobura.Server.Accounts;

/// <summary>
/// Which names players would take for that one: those that look like it, and those that are the same where there are no such letters. Who writes to "Joerg" means
/// "Jörg", but "Joe" isn't "Jo".
/// </summary>
internal sealed class Likeness
{
    private readonly string[] _seen;
    private readonly string _spelled;

    public Likeness(string name)
    {
        (_seen, _spelled) = ([.. Names.Seen(name).Select(Names.Read)], Names.Read(Names.SpelledOut(name)));
        Reads = [.. _seen.Union(Names.Spellings(_spelled)).Where(static read => read.Length > 0)];
    }

    /// <summary>What is read in them, by which the database finds them, with some others.</summary>
    public string[] Reads { get; }

    /// <summary>Whether one that was found so is like it.</summary>
    /// <param name="name">Empty for one that nobody shall read any more, which can be.</param>
    public bool Has(string read, string name) => name.Length == 0 || _seen.Contains(read) || Names.Read(Names.SpelledOut(name)) == _spelled;
}
