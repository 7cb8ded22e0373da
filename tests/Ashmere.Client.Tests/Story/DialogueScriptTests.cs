namespace Ashmere.Client.Tests.Story;

using System.Globalization;
using Ashmere.Dialogue.Interpreter;
using Ashmere.Dialogue.Variables;
using static Ashmere.Dialogue.Variables.DialogueIntegerVariableOperation;

public sealed class DialogueScriptTests
{
    [Theory]
    [InlineData(null, "")]
    [InlineData(" ;; ; ", "")]
    [InlineData(";; 9 ;", "9;")]
    [InlineData(" 2 , 0.5 ; 11,TRUE", "2,0.5;11,TRUE;")]
    [InlineData("hello;-1;0;14;9", "9;")]
    [InlineData("1;1,Hm;1,Hm,1;1,Hm,loud", "1,Hm;1,Hm,1;")]
    [InlineData("3,A,B,255;3,A,B,256;3,A,,0;3,A,B;3,A,B,0,more", "3,A,B,255;3,A,B,0,more;")]
    [InlineData("6,,Key,true;6,,Key,perhaps", "6,,Key,true;")]
    [InlineData("7,UI/Click;7,Music/Theme;8,UI/Click;8,Msuci/Theme", "7,UI/Click;8,Msuci/Theme;")]
    [InlineData("10,0.6,false;10,0.6;12,7,200,-3;13,0,0,1", "10,0.6,false;12,7,200,-3;")]
    public void Scripts_are_read_alike_in_every_country_and_unreadable_steps_are_left_out(string? script, string expected)
    {
        var former = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("") { NumberFormat = { NumberDecimalSeparator = ",", NumberGroupSeparator = " " } };
        try
        {
            Assert.Equal(expected, string.Concat(Read(script, keepInvalid: false)));
        }
        finally
        {
            CultureInfo.CurrentCulture = former;
        }
    }

    [Fact]
    public void Who_writes_scripts_sees_what_cannot_be_read()
    {
        var wrong = Read("9; 14, a ,b", keepInvalid: true)[1];
        Assert.Equal((DialogueInstructionCode.Error, ""), (wrong.Code, wrong.ToString()));
        Assert.Equal(["14", " a ", "b"], wrong.Parameters);
        // Each example can be read again.
        Assert.All(DialogueInstructionDefinition.InstructionCodes.Skip(1), code => Assert.Equal(code, Assert.Single(Read(new DialogueInstruction(code).ToString(), false)).Code));
        Assert.Equal("[6] ShowMessageBox", DialogueInstructionDefinition.GetInstructionName(DialogueInstructionCode.ShowMessageBox, includeNumber: true));
    }

    [Theory]
    [InlineData(7, Divide, 0, 0)]
    [InlineData(-7, Divide, 2, -3)]
    [InlineData(int.MinValue, Divide, -1, int.MinValue)]
    [InlineData(-7, Mod, 4, -3)]
    [InlineData(7, Mod, 0, 7)]
    [InlineData(int.MaxValue, Add, 1, int.MinValue)]
    [InlineData(3, Lsh, 33, 6)]
    [InlineData(-8, Rsh, 1, -4)]
    [InlineData(5, Not, 99, -6)]
    [InlineData(5, (DialogueIntegerVariableOperation)200, 99, 5)]
    public void Numbers_are_counted_with(int value, DialogueIntegerVariableOperation operation, int operand, int expected)
    {
        var variables = new DialogueVariableManager { [DialogueIntegerVariable.StorylineUid] = value };
        variables.Apply(DialogueIntegerVariable.StorylineUid, operation, operand);
        Assert.Equal(expected, variables[DialogueIntegerVariable.StorylineUid]);
    }

    private static List<DialogueInstruction> Read(string? script, bool keepInvalid)
    {
        var interpreter = new DialogueInterpreter();
        interpreter.AddScript(script, keepInvalid);
        return [.. Enumerable.Range(0, interpreter.InstructionCount).Select(interpreter.GetInstruction)];
    }
}
