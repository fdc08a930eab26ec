using Lua.Runtime;

namespace Kobura.Engine;

/// <summary>A Lua script, compiled once by <see cref="Scripts.Compile"/>.</summary>
public sealed class Script
{
    internal Script(string from, LuaClosure? code) => (From, Code) = (from, code);

    /// <summary>The script's origin, such as a file and a line, for messages about faults.</summary>
    public string From { get; }

    /// <summary>Whether the text isn't valid Lua. Running the script then does nothing.</summary>
    public bool IsFaulty => Code is null;

    internal LuaClosure? Code { get; }
}
