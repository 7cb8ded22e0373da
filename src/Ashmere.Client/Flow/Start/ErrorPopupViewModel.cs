namespace Ashmere.UX.Popup;

/// <summary>Knows which help there is for an error.</summary>
public sealed class ErrorPopupViewModel(string helpshiftErrorFAQId) : ViewModelBase
{
    private readonly HelpshiftErrorFAQ? _errorFaq = HelpshiftErrorFaqAssetHolder.Instance.ErrorFaqs.Find(faq => faq.Id == helpshiftErrorFAQId);

    public bool ShowFaqButton => HelpshiftManager.Instance.HasHelp && _errorFaq is not { HideHelpshiftButton: true };

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action != "ShowFaq")
            return;

        if (_errorFaq == null)
            HelpshiftManager.Instance.ShowFAQs(null);
        else
            HelpshiftManager.Instance.ShowSingleFAQ(
                string.IsNullOrEmpty(_errorFaq.HelpshiftFaqId) ? _errorFaq.HelpshiftFaqIdAndroid : _errorFaq.HelpshiftFaqId, _errorFaq.HelpshiftTag, null);
    }
}
