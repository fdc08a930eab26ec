using Lua.Runtime;

namespace Kobura.Engine;

/// <summary>A piece of Lua, made ready once by <see cref="Scripts.Compile"/>.</summary>
public sealed class Script
{
    internal Script(string from, LuaClosure? code) => (From, Code) = (from, code);

    /// <summary>Where it stands, as faults name it.</summary>
    public string From { get; }

    /// <summary>True if it is no Lua at all; running it does nothing.</summary>
    public bool IsFaulty => Code is null;

    internal LuaClosure? Code { get; }
}
