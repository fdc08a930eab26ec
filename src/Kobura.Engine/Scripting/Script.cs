using Lua.Runtime;

namespace Kobura.Engine;

/// <summary>A compiled Lua script.</summary>
public sealed class Script
{
    internal Script(string from, LuaClosure? code) => (Origin, Code) = (from, code);

    public string Origin { get; }

    /// <summary>Running a faulty script does nothing.</summary>
    public bool IsFaulty => Code is null;

    internal LuaClosure? Code { get; }
}
