namespace Kobura.Server.Web.Actions;

/// <summary>Changes the player's gender. Field: "user_sex", "female" or "male". Reply: OK.</summary>
public sealed class ChangeGender : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        string gender = ask.Text("user_sex");
        ask.Player.Gender = gender is "female" or "male" ? gender : throw new Refusal("Please select a gender");
        return Task.FromResult(Reply.Ok());
    }
}
