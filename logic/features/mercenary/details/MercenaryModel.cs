/*
 * Draws a mercenary's figure on a ground and frame coloured by its reincarnation, and animates it
 * when tapped. Show has to be called again for a change of tier to be seen.
 */
namespace Tavoro.Hotfix;

/// <summary>A mercenary as a card. A tap lets it strike, and speak.</summary>
sealed class MercenaryModel
{
    readonly Organism organism;
    /// <summary>
    /// Null until the first Show; a tap before that makes no sound.
    /// </summary>
    GMMercenaryInfo? shown;

    public MercenaryModel(Node node)
    {
        (Node, organism) = (node, new(node.Find("Organism")));
        node.Find<Button>("Mask").Clicked += Strike;
    }

    public Node Node { get; }

    public void Show(GMMercenaryInfo mercenary)
    {
        shown = mercenary;
        // A mercenary without a record gets the colour of tier 0.
        var colour = QualityLook.ColourOfTier(MercenaryDao.Instance.GetMercenary(mercenary.Id)?.mReincarnation ?? 0);
        Node.SetImage("Ground", $"Piece/tall_ground_{colour}");
        Node.SetImage("Frame", $"Piece/tall_frame_{colour}");
        organism.SetData(mercenary.AssetsId, isFront: true, Constant.OrganismAction.Wait1);
    }

    void Strike()
    {
        var strikes = organism.PlayAttack(defaultAttack: true, must: false);
        // The sound follows the attack's own result, so a tap that starts no strike stays silent.
        if (strikes && shown is { ClickSound: > 0 }) SoundExtension.PlaySound(shown.ClickSound);
    }
}
