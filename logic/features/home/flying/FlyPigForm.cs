/*
 * Flies one picture, chosen by the event given at opening, to the right and back, and closes the
 * form when the last crossing ends. OnOpen puts the nodes back to their starting state and starts
 * Fly. A tap goes through OnClickPig to Claim, which closes the form and hands the event to
 * BattleDao; the red bag sheep first shows its bag opening for a second.
 */
namespace Tavoro.Hotfix;

/// <summary>A creature that crosses the screen and back twice, unless it is tapped. Its data is its <see cref="EnumFlyEvent"/>.</summary>
public sealed class FlyPigForm : UIBaseForm
{
    /// <summary>Where it turns, in canvas units right of the middle.</summary>
    const float EndX = 700;

    const int Crossings = 4;
    const float CrossingSeconds = 10;
    const int RedBagEffect = 10002;
    const float RedBagSeconds = 1;

    readonly Node FlyNode, BgNode;
    readonly Vector2 oldPos;
    EnumFlyEvent FlyType;

    public FlyPigForm(Node node)
    {
        (FlyNode, BgNode) = (node.Find("FlyNode"), node.Find("BgNode"));
        // Read once from the layout, because the flight moves the node; OnOpen and the way back
        // both return to it.
        oldPos = FlyNode.AnchoredPosition;
    }

    public override void OnInit(Tavoro.HotfixUGuiForm uiFormLogic, object? userData)
    {
        base.OnInit(uiFormLogic, userData);
        FlyNode.OnClick("", OnClickPig);
    }

    public override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // Without an event in the data, the plain pig flies.
        FlyType = (EnumFlyEvent?)Link.DataOf<int?>(userData) ?? EnumFlyEvent.FlyPig;
        FlyNode.Active = true;
        FlyNode.AnchoredPosition = oldPos;
        BgNode.Active = false;
        foreach (var type in Enum.GetValues<EnumFlyEvent>()) PictureOf(type).Active = type == FlyType;

        var picture = PictureOf(FlyType);
        picture.GetOrAdd<Animator>().Play("hover");
        picture.Find("FarWing").GetOrAdd<Animator>().Play("flap");
        picture.Find("NearWing").GetOrAdd<Animator>().Play("flap");
        Routines.Start(FlyNode.Scope, Fly());
    }

    public override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) => Node.SortingOrder = Layers.Creature;

    /// <summary>
    /// The pictures are numbered from FlyPig on: that event has Pig0, the next value Pig1.
    /// </summary>
    Node PictureOf(EnumFlyEvent type) => FlyNode.Find($"Pig{type - EnumFlyEvent.FlyPig}");

    IEnumerator<Wait> Fly()
    {
        // Four crossings of 10 seconds last 40 in all: 0 and 2 go out to EndX, 1 and 3 return to
        // oldPos.
        for (var crossing = 0; crossing < Crossings; crossing++)
        {
            var isOutward = crossing % 2 == 0;
            // A negative X scale mirrors the picture for the way back.
            FlyNode.Scale = new(isOutward ? 1 : -1, 1);
            yield return Wait.For(FlyNode.MoveTo(isOutward ? oldPos with { X = EndX } : oldPos, CrossingSeconds).Eased(Ease.InQuad));
        }

        CloseQuietly();
    }

    void OnClickPig()
    {
        if (FlyType != EnumFlyEvent.RedBagFlySheep)
        {
            Claim();
            return;
        }

        // A hidden creature takes no second tap while the bag opens.
        FlyNode.Active = false;
        BgNode.Active = true;
        FxDao.Instance.Play(BgNode.Find("Bag"), RedBagEffect);
        BgNode.Find("Bag").GetOrAdd<Animator>().Play("open");
        Timers.After(Scope, RedBagSeconds, Claim);
    }

    void Claim()
    {
        CloseQuietly();
        BattleDao.Instance.FlyEvent((int)FlyType);
    }
}
