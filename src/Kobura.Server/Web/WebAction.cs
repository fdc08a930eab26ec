namespace Kobura.Server.Web;

/// <summary>
/// Answers the actions that <see cref="AnswersAttribute"/> names. Without that attribute the class name is the action's name: "GetSpins" answers
/// "getSpins". <see cref="AllowAttribute"/> sets who may ask. Unless <see cref="ReadsOnlyAttribute"/> marks the class, an action runs in a
/// transaction, which is saved when the action returns and undone when it throws.
/// </summary>
public abstract class WebAction
{
    /// <summary>
    /// Slow work on the request, such as reading a picture. It runs before <see cref="Run"/>, outside
    /// the transaction; the player is not known yet. Not called for actions of <see cref="Who.Anyone"/>.
    /// </summary>
    public virtual void Prepare(Ask ask)
    {
    }

    /// <summary>
    /// The reply: a status word and further fields that <see cref="Reply"/> joins, or a record as JSON. Throw a
    /// <see cref="Refusal"/> to refuse with a message and undo the transaction; a returned "FAIL" doesn't undo it.
    /// </summary>
    public abstract Task<string> Run(Ask ask);
}
