/*
 * Checks layouts from both ends. The first two tests put the real layouts on a running stage and
 * draw them, once for each sample state and once to measure allocations. The other two write small
 * layout files to a temporary folder, run LayoutBuild over them and read the messages collected in
 * the build's Faults.
 */
using Tavoro.Content;

namespace Tavoro.Tests;

public class LayoutTests : EngineTest
{
    [Fact]
    public void Every_layout_loads_and_draws_in_every_look()
    {
        var list = new DrawList();
        // Without this the loop would pass on an empty list of layouts.
        Assert.NotEmpty(Layouts.All);
        foreach (var path in Layouts.All)
        {
            Layouts.Instantiate(path, Stage.Root);
            // The states are shown one after another on the same root, then stepped and drawn. The
            // root is cleared afterwards, so the next layout starts on an empty stage.
            foreach (var state in LayoutSamples.States(path)) LayoutSamples.Show(path, Stage.Root, state);
            Device.Step();
            list.Build(Stage.Root, 0.5f);
            Stage.Root.DestroyChildren();
        }
    }

    [Fact]
    public void A_warm_step_and_its_picture_allocate_nothing()
    {
        var list = new DrawList();
        var gallery = LayoutSamples.Show("Common/Gallery", Stage.Root);
        // The strings are made before measuring. Swapping a short price for a long one with a
        // colour tag changes the text in each step, so the measured run can't rest on an unchanged
        // picture.
        var (price, prices) = (gallery.Find<Text>("Buttons/Buy/Num"), new[] { "9", "<color=#ff0000>1,000.5aa</color>" });
        Assert.Equal(0, Allocation.OnceWarm(() => Steps(200)));

        void Steps(int count)
        {
            for (var i = 0; i < count; i++)
            {
                price.Value = prices[i % 2];
                Stage.Step();
                list.Build(Stage.Root, 0.5f);
            }
        }
    }

    [Theory]
    [InlineData("<Imag/>", "(2): error CONTENT: <Imag>: no such element or template; did you mean 'Image'?")]
    [InlineData("<Image name='A' sprite='Icon/none'/>", "(2): error CONTENT: <Image name=\"A\">: no sprite 'Icon/none'")]
    [InlineData("<Prize size='1'/>", "(2): error CONTENT: <Prize>: size=\"1\" should be width height")]
    [InlineData("<Prize icon='Icon/none'/>", "(2): error CONTENT: <Prize>: in Common/Parts.xml, line 1, <Image>: no sprite 'Icon/none'")]
    [InlineData("<Node><Node name='A'/></Node>", "code can't find it, because its parent has no name")]
    [InlineData("<Node name='A'/><Node name='A'/>", "its parent has another child 'A'")]
    [InlineData("<Node box='0 0 1 1' margin='2'/>", "'box' and 'margin' don't go together")]
    [InlineData("<Effect effect='none'/>", "no effect 'none'")]
    [InlineData("<Text>你好</Text>", "'你好' stands outside any attribute")]
    [InlineData("<Image sprite='Icon/gift|Icon/gift'/>", "no sprite 'Icon/gift|Icon/gift'")]
    [InlineData("<Image fill='right' sample='half'/>", "sample=\"half\" should be a number from 0 to 1")]
    [InlineData("<Row sample='3'/>", "has no child to repeat")]
    [InlineData("<Slot/>", "only a template has slots")]
    [InlineData("<Node>", "Form.xml(3)")]
    public void A_fault_in_a_layout_names_file_line_and_culprit(string line, string expected)
    {
        using var folder = new TempFolder();
        Directory.CreateDirectory(folder["layouts/Common"]);
        File.WriteAllText(folder["layouts/Common/Parts.xml"],
            "<Templates><Prize icon='Icon/gift'><Image sprite='{icon}'/></Prize></Templates>");
        File.WriteAllText(folder["layouts/Common/Form.xml"], $"<Form>\n{line}\n</Form>");
        // Declared after the folder, so it is disposed before the folder goes.
        using var build = new ContentBuild(folder.Path, folder["resources"]);
        // The checks are stubs: Icon/gift is the one sprite that exists, and the other check
        // refuses everything.
        LayoutBuild.WriteLayouts(build, sprite => sprite == "Icon/gift", _ => false);

        // One mistake must give one message, without others that merely follow from it.
        var fault = Assert.Single(build.Faults);
        Assert.Contains("Common/Form.xml(", fault);
        Assert.Contains(expected, fault);
    }

    [Fact]
    public void A_template_uses_all_its_parameters()
    {
        using var folder = new TempFolder();
        Directory.CreateDirectory(folder["layouts"]);
        File.WriteAllText(folder["layouts/Parts.xml"], "<Templates><Prize icon='' badge=''><Image sprite='{icon}'/></Prize></Templates>");
        using var build = new ContentBuild(folder.Path, folder["resources"]);
        // Both checks accept any name and no form uses the template, so the unused parameter is
        // what remains to be reported.
        LayoutBuild.WriteLayouts(build, _ => true, _ => true);

        Assert.EndsWith("nothing in it uses its parameter 'badge'", Assert.Single(build.Faults));
    }
}
